namespace Shopvane;

/// <summary>A card of the shelf of seeds and tools.</summary>
public sealed class MaterialItemGrid : Component
{
    /// <summary>Coins that are worth this many gems are dear. At each level, planks and tools cost at least as much, and nearly all food less.</summary>
    private const int DearGems = 4;

    public Sprite shopIcon, priceIcon;
    public Label itemName, sailCount, pricelabel, disCount;

    /// <summary>The button for a price in coins is green, and the one for gems is orange.</summary>
    public SceneObject coinButton, gemButton;

    public SceneObject Hotsail, SailedOut, discountTag;
    public Sprite card;
    public WQTooltip TooltipPrefab;

    private MaterialPage page;
    private ShopMaterial material;

    private Currency.Item Goods => material.items[0];

    private string Title => WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(Goods.key)?.GetItemTitle() ?? "";

    public void SetGridData(MaterialPage parent, ShopMaterial row)
    {
        (page, material) = (parent, row);
        var (isSold, price) = (MaterialShelf.IsSold(row), row.Price);
        itemName.Text = Title;
        shopIcon.SetSpriteToFit(Goods.Icon);
        sailCount.Text = "×" + LocaleFormatter.formatNumber(Goods.amount);
        PriceTag.Show(priceIcon, pricelabel, price.key, price.amount);
        gemButton.Active = !isSold && price.key == InventoryHelper.HardCurrency;
        coinButton.Active = !isSold && !gemButton.Active;
        priceIcon.Owner.Active = pricelabel.Owner.Active = !isSold;
        Hotsail.Active = !isSold && row.sailtab > 0;
        discountTag.Active = !isSold && row.discount is > 0 and < 10;
        disCount.Text = $"−{100 - 10 * row.discount}%";
        SailedOut.Active = isSold;
        card.SpriteName = isSold ? "card-locked" : "card";
    }

    [Callable]
    public void OnClickBuy()
    {
        // The shelf may change while the player is asked, so this keeps what the question is about.
        var (bought, place) = (material, Owner.Position);
        // Planks and tools bring next to nothing when sold again. Food is cheaper, and what it takes from a small purse is earned in a minute.
        var isDear = bought.Price.key == InventoryHelper.HardCurrency || bought.Price.amount >= DearGems * WQLevelManager.CoinsPerGem;
        if (CanTake(bought))
            LargeSum.Ask(bought.Price.key, bought.Price.amount, () => Buy(bought, place), part: isDear ? 4 : 2);
    }

    /// <summary>Tells what the goods are for when their picture is touched.</summary>
    [Callable]
    public void ShowTooltip() =>
        WQTooltip.AddTooltip(Owner, TooltipPrefab, WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(Goods.key)?.GetItemDescription() ?? "");

    /// <summary>Whether something is still for sale and fits into the storage. Tells the player if it doesn't fit.</summary>
    private static bool CanTake(ShopMaterial wanted)
    {
        if (MaterialShelf.IsSold(wanted))
            return false;
        var room = FarmStorageManager.CheckForOverflow(wanted.items[0].key, wanted.items[0].amount);
        if (!room.success)
            FarmStorageManager.TellOfNoRoom(room);
        return room.success;
    }

    private void Buy(ShopMaterial bought, Vector3 place)
    {
        if (!CanTake(bought))
            return;
        var shortage = VLoc.T2("Dialogs", "Shop_TooFewCoins", "item", Currency.Words(bought.items)) ?? "";
        BuyThroughDialog.Pay(bought.Price, VLoc.T("Dialogs", "Coins_Short") ?? "", shortage, "storesPanel", "buyMaterial", () =>
        {
            MaterialShelf.Take(bought, place);
            WQEngineNotifications.RaiseSound("sndMarketBuy");
            if (page != null)
                page.Bought();
        }, picture: bought.items[0].Icon);
    }
}
