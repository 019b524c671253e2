namespace Shopvane;

/// <summary>What an item is, and its price. The button buys it.</summary>
public class ShowItemsDetailDialog : Component
{
    public Sprite? ItemSprite, ItemCostSprite;
    public Label? ItemName, ItemDescription, ItemCostLabel;

    /// <summary>Leads to what brings the item forth, for players who would rather make it.</summary>
    public GoToItem? source;

    private Action? CallBack;

    /// <param name="id">The item.</param>
    /// <param name="icon">The item's picture.</param>
    /// <param name="name">The item's name, as the player knows it.</param>
    /// <param name="des">What the item is for.</param>
    /// <param name="keyORcoin">Whether the item costs gems, not coins.</param>
    /// <param name="cost">The price of all that the player wants.</param>
    /// <param name="callback">Pays and delivers.</param>
    public void Setup(string id, string? icon, string name, string? des, bool keyORcoin, int cost, Action? callback)
    {
        CallBack = callback;
        ItemSprite.SetSpriteToFit(icon);
        ItemName.Write(name);
        ItemDescription.Write(des);
        ItemCostLabel.Write($"{cost}");
        source.Alive()?.Setup(id);
        source.Alive()?.Owner.Show(TuJianDialog.Knows(id));
        ItemCostSprite.SetSpriteToFit(keyORcoin ? "gem" : "coin");
    }

    [Callable]
    public void Button2()
    {
        var buy = CallBack;
        CallBack = null;
        WQUIManager.CloseDialog(Owner);
        buy?.Invoke();
    }
}
