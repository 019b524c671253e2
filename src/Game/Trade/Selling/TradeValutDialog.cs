namespace Shopvane;

/// <summary>Lets the player choose goods from barn and silo for a free place at the stall.</summary>
public class TradeValutDialog : Component
{
    public Grid cards;
    public SceneObject emptyHint;
    public TradeDialsDialog dialsPanel;

    private ValutCard? selectCard;

    public void Setup(SeafarerOffer place, TradeSellPanel stall)
    {
        dialsPanel.Open(place, stall);
        var items = Goods();
        cards.Fill<ValutCard, ProtoInventoryItem>(items, (card, item) => card.Setup(this, item));
        emptyHint.Active = items.Count == 0;
    }

    public void OnItemCardShowSelected(ValutCard card)
    {
        selectCard.Alive()?.Selected(false);
        selectCard = card;
        card.Selected(true);
        dialsPanel.SetUp(card.Item);
    }

    /// <summary>The goods that can be put on sale. Those that bring most come first.</summary>
    private static List<ProtoInventoryItem> Goods() =>
    [
        .. FarmStorageManager.GetItems(FarmStorageType.All)
            .Where(static entry => entry.Value > 0)
            .Select(static entry => ItemManager.Instance?.GetItem(entry.Key))
            .OfType<ProtoInventoryItem>()
            .Where(static item => item is { maxSeafaringAmount: > 0, seafaringBlackList: false } && InventoryHelper.CountOf(item.id) > 0)
            .OrderByDescending(LotPrice)
            .ThenBy(static item => item.GetItemTitle(), PlayerLanguage.NameOrder),
    ];

    /// <summary>What as many pieces as fit into one place usually bring.</summary>
    private static int LotPrice(ProtoInventoryItem item) => Math.Min(item.maxSeafaringAmount, InventoryHelper.CountOf(item.id)) * item.offerPrice;
}
