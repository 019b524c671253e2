namespace Shopvane;

/// <summary>Something that is taken along: what the player has of it, and gems for the rest.</summary>
public class FarmSceneItemCell : Component
{
    private static readonly Color Enough = Color.Parse("#3B8A2E"), Short = Color.Parse("#C0392F");

    public Sprite Icon;
    public SceneObject CheckMark, BuyButton;
    public Label CostLabel, AmountLabel, nameLabel;
    public ItemTooltip tooltip;

    private RuinBehavior site;
    private int required;

    public ProtoInventoryItem Item { get; private set; }

    public bool IsMissing => InventoryHelper.CountOf(Item.id) < required;

    private int Price => InventoryHelper.GetRemainingItemCost(Item.id, required, InventoryHelper.Currency!);

    public void Setup(RuinBehavior ruin, string item, int amountNeeded)
    {
        (site, Item, required) = (ruin, ItemManager.Instance!.GetItem(item)!, amountNeeded);
        Owner.Name = item;
        Icon.SetSpriteToFit(Item.icon);
        tooltip.Item = Item;
        nameLabel.Text = Item.GetItemTitle();
        UpdateLabels();
    }

    public void UpdateLabels()
    {
        AmountLabel.Text = $"{InventoryHelper.CountOf(Item.id)}/{required}";
        AmountLabel.color = IsMissing ? Short : Enough;
        CheckMark.Active = !IsMissing;
        BuyButton.Active = IsMissing;
        CostLabel.Text = $"{Price}";
    }

    [Callable]
    public void OnTapBuy()
    {
        var (price, missing) = (Price, required - InventoryHelper.CountOf(Item.id));
        // The publisher's statistics know both by these names.
        var reason = site.IsPrizedAnimal ? "PrizedAnimalBuyRequirements" : "FarmSceneBuyRequirements";
        GemPurchase.Offer(
            price, site.ProtoData!.TrackType, site.RecordId, reason,
            () => missing > 0 && required - InventoryHelper.CountOf(Item.id) == missing,
            () => InventoryHelper.Currency!.Add(Item.id, missing, reason, true));
    }
}
