namespace Shopvane;

/// <summary>What somebody in the market says, above their head.</summary>
public class MarketNpcBubble : Component
{
    public Sprite bg;
    public Label desc;
    public Sprite? sprite;

    /// <summary>The tip that points at the speaker.</summary>
    public Sprite? jiantou;
}
