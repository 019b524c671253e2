namespace Shopvane;

/// <summary>An item that an exploration needs, and how many the player has.</summary>
public class FarmSceneItemCell : Component
{
    private static readonly Color Enough = Color.Parse("#3B8A2E"), Short = Color.Parse("#C0392F");

    public Sprite Icon;
    public SceneObject CheckMark;
    public Label AmountLabel, nameLabel;
    public ItemTooltip tooltip;

    private int required;

    public ProtoInventoryItem Item { get; private set; }

    public void Setup(string item, int amountNeeded)
    {
        (Item, required) = (ItemManager.Instance!.GetItem(item)!, amountNeeded);
        Owner.Name = item;
        Icon.SetSpriteToFit(Item.icon);
        tooltip.Item = Item;
        nameLabel.Text = Item.GetItemTitle();
        UpdateLabels();
    }

    public void UpdateLabels()
    {
        var held = InventoryHelper.CountOf(Item.id);
        AmountLabel.Text = $"{held}/{required}";
        AmountLabel.color = held < required ? Short : Enough;
        CheckMark.Active = held >= required;
    }
}
