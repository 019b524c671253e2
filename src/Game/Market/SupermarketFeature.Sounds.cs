using static Shopvane.GameSounds;

namespace Shopvane;

/// <summary>The sounds of the market.</summary>
public sealed partial class SupermarketFeature
{
    /// <summary>Customers come all the time; a chime for each of them would get annoying.</summary>
    private const double SecondsBetweenChimes = 20.0;

    private static readonly PerRun<double> nextChime = new(static () => 0.0);

    public override void AddSounds()
    {
        MarketNotifications.NpcEnterMarket += OnCustomerEnters;
        MarketNotifications.EnterPlacement += static (isPickedUp, _) => Play(isPickedUp ? "sndSelectToMove" : "sndPlaceBuilding");
        MarketNotifications.NpcExistGoods += static () => PlayIf(MarketHud.showAllDoober, "sndCustomerHappy");
        MarketNotifications.NpcCannotBuyGood += static () => PlayIf(MarketHud.showAllDoober, "sndCustomerUpset");
        MarketNotifications.NpcPayMarket += static () => PlayIf(MarketHud.showAllDoober, "sndCustomerPays");
        StoreHouseManager.OnStoreHouseStockGoods += static _ => Play("sndTruckStart");
        MarketNotifications.MarketLevelUp += static _ => PlayIf(MarketHud.upgrade, "sndWorldExpand");
        MarketNotifications.MarketShelfHotSell += static hotSell => PlayIf(hotSell, "sndHotSale");
        MarketNotifications.MarketPriseLevel += static _ => Play("sndLevelUp");
        MarketNotifications.MarketShelveLevelUp += static (_, _) => Play("sndShelfUpgraded");
    }

    private static void OnCustomerEnters()
    {
        if (!MarketHud.showAllDoober || Clock.Time < nextChime.Value)
            return;
        nextChime.Value = Clock.Time + SecondsBetweenChimes;
        Play("sndDoorChime");
    }
}
