namespace Shopvane;

/// <summary>A little errand on its card.</summary>
public class RandomMissionItem : Component
{
    private static readonly string[] Pictures = ["storehouse", "", "rush-hour", "1f9fd", "1f483", "coin", "praise", "coin-pile", "hot-sale"];

    public Label desc, count;
    public Sprite icon;
    public Slider progress;
    public Grid rewards;
    public SceneObject btnCollect, btnUnCollect;

    /// <summary>Around what can be collected.</summary>
    public SceneObject rim;

    private RandomMission mission;

    public void SetUp(RandomMission errand)
    {
        mission = errand;
        var type = (RandomMissionType)errand.missionType;
        var goods = GoodsOf(errand);
        var name = type == RandomMissionType.Stars && int.TryParse(errand.missionName, out var star)
            ? MarketConfManager.instance!.marketStarNpcs.GetValueOrDefault(star)?.name : goods?.NameForCureentLanguage();
        desc.Text = GameText.Of("errand_" + errand.missionType, LocaleFormatter.formatNumber(errand.targetNum), name);
        icon.SetSpriteToFit(type == RandomMissionType.GoodsSold ? goods?.IconForCurrentLanguage() : Pictures[errand.missionType]);
        count.Text = $"{LocaleFormatter.formatNumber(Math.Min(errand.completeNum, errand.targetNum))}/{LocaleFormatter.formatNumber(errand.targetNum)}";
        progress.Value = (float)errand.completeNum / errand.targetNum;
        rewards.Fill<maintaskRewardItem, MainTaskReward>(errand.Rewards, static (cell, reward) => cell.SetUp(reward));
        btnCollect.Active = rim.Active = errand.IsDone;
        btnUnCollect.Active = !errand.IsDone;
    }

    [Callable]
    public void OnGo() => WayOf(mission).Lead();

    [Callable]
    public void OnCollect()
    {
        if (!RandomMissionManager.Instance!.Collect(mission))
            return;
        WQEngineNotifications.RaiseSound("sndMarketReward");
        MainTaskReward.Pay(mission.Rewards, rewards.Owner.Position);
        GetInParents<MarketTaskPanel>()!.ShowErrands();
    }

    /// <summary>What it names, if it is about goods.</summary>
    private static MarketGoodConf? GoodsOf(RandomMission errand) =>
        (RandomMissionType)errand.missionType is RandomMissionType.GoodsSold or RandomMissionType.HotSales && int.TryParse(errand.missionName, out var id)
            ? MarketConfManager.instance!.GetGoodDataById(id) : null;

    private static MarketWay WayOf(RandomMission errand) => (RandomMissionType)errand.missionType switch
    {
        RandomMissionType.GoodsOrdered => MarketWay.ToStorehouse,
        RandomMissionType.GoodsSold => MarketWay.ToShelfOf(GoodsOf(errand)?.kind ?? 0),
        RandomMissionType.RushHours => MarketWay.ToEnergy,
        RandomMissionType.Litter => MarketWay.ToLitter,
        RandomMissionType.Stars => MarketWay.ToScreen("Stars"),
        RandomMissionType.StreetCoins or RandomMissionType.HousePraise => MarketWay.ToEarnings,
        RandomMissionType.HotSales when GoodsOf(errand) is { } goods => MarketWay.ToGoods(goods),
        _ => MarketWay.ToEmptyShelf,
    };
}
