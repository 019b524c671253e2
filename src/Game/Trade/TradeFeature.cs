namespace Shopvane;

public sealed class TradeFeature : Feature
{
    public override IEnumerable<HudEntry> HudEntries =>
    [
        new(HudGroup.Places, 4, "Harbour", "market-stand", "Dialogs:Trade_Harbour")
        {
            Place = HudPlace.Farm, Level = SeafarerManager_New.UnlockLevel, Opens = static () => SeafarerManager_New.OpenBuyDialog(TradingTab.Global),
            Waiting = static () => (SeafarerManager_New.Instance?.Sold ?? 0) + (SeafarerManager.Instance?.Sold ?? 0),
        },
    ];

    public override void AddManagers(SceneObject managers)
    {
        managers.Add<SeafarerManager_New>();
        managers.Add<SeafarerManager>();
        managers.Add<ZaduZorudManager>();
    }
}
