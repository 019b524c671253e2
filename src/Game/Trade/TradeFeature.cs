namespace Shopvane;

public sealed class TradeFeature : Feature
{
    public override IEnumerable<HudEntry> HudEntries =>
    [
        new(HudGroup.Places, 6, "Harbour", "market-stand", "Dialogs:seafarer_intro_title")
        {
            Place = HudPlace.Farm, Level = SeafarerManager_New.UnlockLevel, Spot = new(385f, 10f), Drawing = "harbour-house",
            Opens = static () => OpenHarbour(TradingTab.Global), Waiting = static () => SeafarerManager_New.Instance?.Sold ?? 0,
        },
        new(HudGroup.Places, 17, "Stall", "market-stand", "Dialogs:Trade_Mine")
        {
            Place = HudPlace.Farm, Level = SeafarerManager_New.UnlockLevel, AppearsAt = 18, Spot = new(254f, 32f),
            Opens = static () => OpenHarbour(TradingTab.Sell),
        },
        new FarmPlace(18, "Boat", "trading-boat", "Dialogs:Trade_Boat", "Boat")
        {
            Place = HudPlace.Farm, Level = SeafarerManager_New.UnlockLevel, AppearsAt = 19, Spot = new(400f, -250f),
            Waiting = static () => SeafarerManager.Instance?.Sold ?? 0,
        },
    ];

    public override IEnumerable<AwayNews> WhileAway
    {
        get
        {
            if (SeafarerManager_New.Instance is { SoldFor: > 0 } stall)
                yield return Sales(stall, "Stall", "market-stand", "VAwayStall");
            if (SeafarerManager.Instance is { SoldFor: > 0 } boat)
                yield return Sales(boat, "Boat", "trading-boat", "VAwayBoat");

            static AwayNews Sales(TradeMarket market, string name, string sign, string text) =>
                new(name, sign, "+" + LocaleFormatter.formatNumber(market.SoldFor), text) { Coins = market.SoldFor, Collect = market.CollectAll };
        }
    }

    public override void AddManagers(SceneObject managers)
    {
        managers.Add<SeafarerManager_New>();
        managers.Add<SeafarerManager>();
        managers.Add<ZaduZorudManager>();
    }

    private static void OpenHarbour(TradingTab tab) => OnTheFarm.Go(() => SeafarerManager_New.OpenBuyDialog(tab));
}
