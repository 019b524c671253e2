namespace Shopvane;

/// <summary>A bubble over an empty shelf with the goods that could lie there.</summary>
public class MarketGuitarPick : Component
{
    public Label? Tip;
    public Sprite? Icon_;

    [Runtime] public MarketShelf? cur_shelf;

    public void SetItemIcon(string icon) => Icon_.SetSpriteToFit(icon);

    [Callable]
    public void OnClick()
    {
        if (cur_shelf != null)
            cur_shelf.OnClick();
    }
}
