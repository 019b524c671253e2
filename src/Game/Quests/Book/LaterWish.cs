namespace Shopvane;

/// <summary>What there is to save for once the market can't grow any more: the next place to explore, and then the dearest thing that the farm lacks.</summary>
public static class LaterWish
{
    /// <summary>Even with the largest market, it takes more than a few days to earn more than this.</summary>
    private const int FarExperience = 25_000, FarCoins = 2_000_000;

    public static IEnumerable<Deed> Deeds()
    {
        if (SuperMarketMgr.Instance.marketLevel != MarketLevel.Market_LV_10 || LandExpansionManager.Instance.Alive() is not { } land)
            return [];
        return land.GetWildLand().Where(static plot => PlaceOn(plot) is not null).MinBy(static plot => plot.unlockLevel) is { } next ? [Land(next, land)]
            : WQProtoDatabase.All<ProtoDecoration>().Where(IsMissing).MaxBy(PriceOf) is { } dearest ? [Thing(dearest)] : [];
    }

    private static Deed Land(ProtoLandExpansion plot, LandExpansionManager land)
    {
        var place = PlaceOn(plot)!;
        var experience = land.IsLevelUnlocked(plot) ? 0 : WQProtoDatabase.GetProtoLevelForLevel(plot.unlockLevel)!.xpRequirement - WQLevelManager.XPCount;
        var title = VLoc.T2("Dialogs", "Hud_FromLevel", "place", place.GetItemTitle(), "level", plot.unlockLevel) ?? "";
        return Wish(place.icon, title, plot.unlockCoins, experience, () => OnTheFarm.Go(() => GameActionUtils.gotoLandExpansion([plot.id])));
    }

    private static Deed Thing(ProtoDecoration thing) => Wish(
        thing.marketIcon, VLoc.T2("Dialogs", "Hud_Dream", "what", thing.GetItemTitle()) ?? "", PriceOf(thing), 0, () => Market.OpenDialog(thing.id));

    private static Deed Wish(string? picture, string title, int price, int experience, Action lead)
    {
        var coins = InventoryHelper.CountOf(InventoryHelper.SoftCurrency);
        var missing = new Dictionary<string, int> { ["xp"] = experience, [InventoryHelper.SoftCurrency] = price - coins }
            .Where(static part => part.Value > 0).ToList();
        return new Deed("wish", picture ?? "", title, coins, price)
        {
            IsWish = true,
            IsFar = experience > FarExperience || price - coins > FarCoins,
            Hint = missing.Count > 0 ? Delay.Missing(missing).Words : "",
            Lead = missing.Count > 0 ? null : lead,
        };
    }

    /// <summary>The place to explore on a plot, if there is one.</summary>
    private static ProtoRuin? PlaceOn(ProtoLandExpansion plot) =>
        plot is { unlockLevel: >= 0, dc_plotContains: { } content } && content.StartsWith("POI:", StringComparison.Ordinal)
            ? WQProtoDatabase.GetDataByTypeAndId<ProtoRuin>(content["POI:".Length..]) : null;

    private static bool IsMissing(ProtoDecoration thing) =>
        thing.IsBuyable() && PriceOf(thing) > 0 && WQEntitiesManager.GetWorldEntitiesByProtoId(thing.id).Count == 0;

    /// <summary>The price in coins; 0 for what costs anything else.</summary>
    private static int PriceOf(ProtoDecoration thing) =>
        thing.purchaseCosts is [{ Key: var item, Value: var price }] && item == InventoryHelper.SoftCurrency ? price : 0;
}
