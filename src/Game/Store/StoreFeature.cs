namespace Shopvane;

/// <summary>Mr Finch's shop, the gifts, and the player's money.</summary>
public sealed class StoreFeature : Feature
{
    public override IEnumerable<HudEntry> HudEntries =>
    [
        new(HudGroup.Places, 16, "Finch", "1f6cd-fe0f", "ui_Shop")
        {
            Level = 3, AppearsAt = 18, Spot = new(144f, -145f), Drawing = "shopkeeper-cart", Note = static () => MaterialShelf.Note,
            Opens = static () => StorePanel.Open(InventoryHelper.HardCurrency),
        },
        new(HudGroup.Today, 8, "MonthCard", "month-card", "ui_Gifts")
        {
            Place = HudPlace.Farm, Opens = static () => MonthCard.Open(), IsThere = static () => MonthCard.IsGiftWaiting,
            Waiting = static () => 1, Deeds = GiftPackageDialog_Small.Deeds,
        },
        new(HudGroup.Today, 8, "Gifts", "welfare", "Dialogs:Welfare_Title")
        {
            Level = 3, OpensToo = SuperMarketMgr.IsEstablished, Dialog = nameof(WelfareDialog),
            Waiting = static () => WelfareGiftManager.Waiting, Deeds = WelfareGiftManager.Deeds,
        },
    ];

    public override IEnumerable<DeveloperCommand> Commands =>
    [
        new("offers", "today's package may be offered now, also in a journey", static _ =>
        {
            IAPManager_New.OffersByChance = true;
            OfferOfDay.Forget();
        }),
    ];

    public override void AddManagers(SceneObject managers)
    {
        managers.Add<PocketMoney>();
        managers.Add<EconomyRoad>();
        managers.Add<AutoBox>();
    }
}
