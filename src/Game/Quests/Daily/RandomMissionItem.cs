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

    /// <summary>Says when the errand can be done, in place of the button that leads there.</summary>
    public Label delay;

    /// <summary>Shown around an errand that can be collected.</summary>
    public SceneObject rim;

    private RandomMission mission;

    public void SetUp(RandomMission errand)
    {
        mission = errand;
        desc.Text = TextOf(errand);
        icon.SetSpriteToFit(PictureOf(errand));
        count.Text = $"{LocaleFormatter.formatNumber(Math.Min(errand.completeNum, errand.targetNum))}/{LocaleFormatter.formatNumber(errand.targetNum)}";
        progress.Value = (float)errand.completeNum / errand.targetNum;
        rewards.Fill<maintaskRewardItem, MainTaskReward>(errand.Rewards, static (cell, reward) => cell.SetUp(reward));
        btnCollect.Active = rim.Active = errand.IsDone;
        Delay.Show(btnUnCollect, delay, !errand.IsDone, () => WayOf(errand).Delay);
    }

    [Callable]
    public void OnGo() => WayOf(mission).Lead();

    [Callable]
    public void OnCollect()
    {
        BookNow.Collect(KeyOf(mission), rewards.Owner);
        GetInParents<MarketTaskPanel>()!.Show();
    }

    /// <summary>The errands as the book's first page shows them.</summary>
    public static IEnumerable<Deed> Deeds() => RandomMissionManager.Instance!.GetMissions().Select(static errand =>
        new Deed(KeyOf(errand), PictureOf(errand), TextOf(errand), errand.completeNum, errand.targetNum)
        {
            Rewards = MainTaskReward.Amounts(errand.Rewards),
            Collect = errand.IsDone ? place => Collect(errand, place) : null,
            Lead = WayOf(errand).Lead,
            Delay = () => WayOf(errand).Delay,
        });

    /// <summary>Whether the errand has a line of its own. One that counts the same as today's work is only shown there.</summary>
    public static bool IsOwnLine(RandomMission errand) => !EverydayWorkDialog.Shows(KeyOf(errand));

    /// <param name="place">Where the rewards come out.</param>
    private static bool Collect(RandomMission errand, SceneObject place)
    {
        if (!RandomMissionManager.Instance!.Collect(errand))
            return false;
        WQEngineNotifications.RaiseSound("sndMarketReward");
        MainTaskReward.Pay(errand.Rewards, place.Position);
        return true;
    }

    /// <summary>The errand's key in the book. One for certain goods or a certain star shares its line with nothing else.</summary>
    private static string KeyOf(RandomMission errand) => (RandomMissionType)errand.missionType switch
    {
        RandomMissionType.RushHours => Deed.KeyOf(DeedKind.RushHour),
        RandomMissionType.Litter => Deed.KeyOf(DeedKind.LitterSwept),
        _ => $"errand_{errand.missionType}_{errand.missionName}",
    };

    private static string TextOf(RandomMission errand)
    {
        var name = (RandomMissionType)errand.missionType == RandomMissionType.Stars && int.TryParse(errand.missionName, out var star)
            ? MarketConfManager.instance!.marketStarNpcs.GetValueOrDefault(star)?.name : GoodsOf(errand)?.NameWithinSentence();
        return GameText.Of("errand_" + errand.missionType, LocaleFormatter.formatNumber(errand.targetNum), name);
    }

    private static string PictureOf(RandomMission errand) =>
        ((RandomMissionType)errand.missionType == RandomMissionType.GoodsSold ? GoodsOf(errand)?.IconForCurrentLanguage() : Pictures[errand.missionType]) ?? "";

    /// <summary>The goods that the errand is about, if any.</summary>
    private static MarketGoodConf? GoodsOf(RandomMission errand) =>
        (RandomMissionType)errand.missionType is RandomMissionType.GoodsSold or RandomMissionType.HotSales && int.TryParse(errand.missionName, out var id)
            ? MarketConfManager.instance!.GetGoodDataById(id) : null;

    private static MarketWay WayOf(RandomMission errand) => (RandomMissionType)errand.missionType switch
    {
        RandomMissionType.GoodsOrdered => MarketWay.ToStorehouse,
        RandomMissionType.GoodsSold => MarketWay.ToShelfOf(GoodsOf(errand)?.kind ?? 0),
        RandomMissionType.RushHours => MarketWay.ToRushHour,
        RandomMissionType.Litter => MarketWay.ToLitter,
        RandomMissionType.Stars => MarketWay.ToScreen("Stars"),
        RandomMissionType.StreetCoins or RandomMissionType.HousePraise => MarketWay.ToEarnings,
        RandomMissionType.HotSales when GoodsOf(errand) is { } goods => MarketWay.ToHotSaleOf(goods),
        _ => MarketWay.ToEmptyShelf,
    };
}
