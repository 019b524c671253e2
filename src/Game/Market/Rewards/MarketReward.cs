using System.Globalization;

namespace Shopvane;

/// <summary>
/// Something that the market gives: an item, goods for the storehouse, days with the robot, a face for the profile, or a star's friendship.
/// </summary>
public sealed record MarketReward(string item, int amount)
{
    private const string Robot = "robot", Star = "Csp2_0", FacePrefix = "userIcon_";
    private const int StarId = 1, SecondsADay = 86400;
    private const float NoticeSeconds = 5f;

    private readonly ProtoInventoryItem? thing = WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(item);

    /// <summary>Whether the reward is an item of the inventories or one of the market's own counters, such as praise.</summary>
    public bool IsItem => thing is not null;

    public bool IsOwnedFace => Face is { } face && IconManager.getIconById(face.id) is { IsLock: false };

    public string Icon => item switch
    {
        Robot => "robot-card",
        Star => TheStar?.headIcon ?? "",
        _ => thing?.icon ?? Face?.imageUnlock ?? Goods?.IconForCurrentLanguage() ?? "",
    };

    public string Name => item switch
    {
        Robot => GameText.Of("Ljiqiren"),
        Star => TheStar?.name ?? "",
        _ => thing?.GetItemName() ?? (Face is null ? Goods?.NameForCureentLanguage() ?? "" : GameText.Of("UserIcon")),
    };

    public string Count => "×" + LocaleFormatter.formatNumber(amount) + (item == Robot ? GameText.Of("Day") : "");

    private UserIcon? Face =>
        item.StartsWith(FacePrefix, StringComparison.Ordinal) ? MarketConfManager.instance!.GetUserIcon(Number(item[FacePrefix.Length..])) : null;

    /// <summary>The best goods of this kind that the player may sell, so that nobody gets milk who has long sold better drinks.</summary>
    private MarketGoodConf? Goods => MarketConfManager.instance!.GetGoodDataById(Number(item)) is { } named
        ? MarketConfManager.instance.GetAuthorizeGoods().Where(goods => goods.kind == named.kind).MaxBy(static goods => goods.sellPrice) ?? named : null;

    private static MarketStarNpcConf? TheStar => MarketConfManager.instance!.marketStarNpcs.GetValueOrDefault(StarId);

    /// <summary>Gives the reward to the player. An unknown one gives nothing.</summary>
    public void Grant()
    {
        if (IsItem)
            Prizes.Give(item, amount, nameof(MarketReward));
        else if (item == Robot)
            LendRobot();
        else if (item == Star)
            BefriendStar();
        else if (Face is { } face)
            face.Win();
        else if (Goods is { } goods)
            StoreHouseManager.Give(goods, amount);
    }

    /// <summary>The player may never have met the robot, and should know that it doesn't stay for ever.</summary>
    private void LendRobot()
    {
        SuperMarketMgr.Instance.RentRobot(amount * SecondsADay);
        Attention.WhenFree(static () => ToasterHelper.ShowInfoToaster(
            $"{GameText.Of("ui_RobotWorks")} {WQTime.TimeLeft(SuperMarketMgr.Instance.RobotEndTime)}", NoticeSeconds, customIcon: "robot-card"));
    }

    private static void BefriendStar()
    {
        if (!MarketStarNpcManager.isNpcUnlocked(StarId))
            MarketStarNpcManager.setNpcUnlock(StarId);
    }

    private static int Number(string text) => int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : -1;
}
