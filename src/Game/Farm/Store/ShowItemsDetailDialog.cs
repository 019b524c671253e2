namespace Shopvane;

/// <summary>What an item is, and its price. The button buys it.</summary>
public class ShowItemsDetailDialog : Component
{
    public Sprite? ItemSprite, ItemCostSprite;
    public Label? ItemName, ItemDescription, ItemCostLabel;

    /// <summary>Leads to what brings it forth, for who would rather make it.</summary>
    public GoToItem? source;

    private Action? CallBack;

    /// <param name="id">The item.</param>
    /// <param name="icon">Its picture.</param>
    /// <param name="name">As the player knows it.</param>
    /// <param name="des">What it is for.</param>
    /// <param name="keyORcoin">Costs gems, not coins.</param>
    /// <param name="cost">For all that the player wants.</param>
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
