namespace Shopvane;

/// <summary>Takes the player to a daily work of the market: to its screen, or with an arrow to the shelf or the litter.</summary>
public static class MarketWorkGuide
{
    private const float MoveSeconds = 0.4f, ArrowSeconds = 6f;

    public static void Lead(EverydayWorkType type)
    {
        WQUIManager.Instance?.CloseAllDialogs(false);
        if (HUD.Instance is { Owner.ActiveInHierarchy: true } farm)
            farm.OnSuperMarketClick();
        Routines.Run(WQUIManager.Instance!.Owner, ShowWhenThere(type));
    }

    private static IEnumerator ShowWhenThere(EverydayWorkType type)
    {
        while (MarketHud.Instance is not { InSupermarket: true } || SuperMarket.Instance == null || CloudTransition.Instance?.IsPlaying == true)
            yield return null;
        if (FeatureOf(type) is var feature and not MarketFeature.None)
        {
            MarketHud.Instance.Lead(feature);
            yield break;
        }
        if (FindPlace(type) is not { } place)
            yield break;
        MarketSpringBg.Get(SuperMarket.Instance.Bg)?.DoAction(place, MoveSeconds);
        BouncyArrow.AttachArrow(place, ArrowDirection.Down, 0f, 0f);
        var end = Clock.RealTime + ArrowSeconds;
        do
            yield return null;
        while (Clock.RealTime < end && !Pointer.WentDown);
        BouncyArrow.DetachArrow(place);
    }

    private static MarketFeature FeatureOf(EverydayWorkType type) => type switch
    {
        EverydayWorkType.明星任务 => MarketFeature.Stars,
        EverydayWorkType.技能升级 => MarketFeature.Skills,
        EverydayWorkType.排行榜 => MarketFeature.Ranking,
        _ => MarketFeature.None,
    };

    private static SceneObject? FindPlace(EverydayWorkType type) => type switch
    {
        EverydayWorkType.清理垃圾 => SuperMarket.Instance!.marketRubbishPool.Find(static litter => litter != null)?.Owner,
        EverydayWorkType.超市双十一 => WQUIManager.Instance?.CurrentHud.Alive()?.GetHudDisplayForResourceName("market_energy")?.Owner,
        EverydayWorkType.设置热卖 => SuperMarket.Instance!.shelfList.MaxBy(static shelf => shelf.cur_GoodsOffer?.remainNum ?? 0)?.Owner,
        EverydayWorkType.超市上货 => SuperMarket.Instance!.shelfList.MinBy(static shelf => shelf.IsIdleAndEmpty ? 0 : shelf.cur_GoodsOffer?.remainNum ?? 0)?.Owner,
        EverydayWorkType.货架升级 => SuperMarket.Instance!.shelfList.MinBy(static shelf => shelf.shelfOffer?.level ?? 0)?.Owner,
        _ => null,
    };
}
