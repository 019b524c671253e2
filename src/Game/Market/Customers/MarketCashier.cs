namespace Shopvane;

/// <summary>Whoever stands behind the till: the player, in the player's own clothes.</summary>
public class MarketCashier : Component
{
    public SceneObject cashierParent;
    public SceneObject BubbleGo;
    public Label tip;
    public Sprite bg;
    public Slider sellTimer;
    public Label timer_label;
}
