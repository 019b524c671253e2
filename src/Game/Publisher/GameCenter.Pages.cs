using System.Globalization;

namespace Shopvane;

/// <summary>Opens the publisher's own pages. False where it has none: the game then shows its own.</summary>
public partial class GameCenter
{
    /// <summary>Raised when the publisher has sent letters, or when its letters were read.</summary>
    public static event Action? LettersChanged;

    /// <summary>Asks for today's reward of a month card. The switches tell what came of it.</summary>
    /// <param name="isSecond">Whether it is the second of the two cards.</param>
    public void ReceiveTodayMonthCard(bool isSecond = false) => Sdk?.commonMethodT(isSecond ? "game/getVipRewardCu" : "game/getVipReward", "", GetPackList);

    public static bool ShowEmailPage() => Show(static sdk => sdk.getMailPage(), static sdk => sdk.showMailDialog());

    public static bool ShowAdPage() => Show(static sdk => sdk.getAdPage(), static sdk => sdk.getAdPage());

    public static bool ShowActivityPage() => Show(static sdk => sdk.getActivityPage(), static sdk => sdk.showActivityDialog());

    public static bool ShowWebPage() => Show(static sdk => sdk.showWebPage($"{SocialNet.UserID}"), static _ => false);

    public static int GetNeverReadMailNum() => (GoogleSymble.isGoogle ? Overseas?.getNeverReadMailNum() : Sdk?.getNeverReadMailNum()) ?? 0;

    private static bool Show(Func<IPublisherSdk, bool> page, Func<IOverseasSdk, bool> pageAbroad)
    {
        if (GoogleSymble.isGoogle)
            return Overseas is { } abroad && pageAbroad(abroad);
        if (Sdk is not { } sdk)
            return false;
        TellAboutPlayer(sdk);
        return page(sdk);
    }

    /// <summary>Tells the publisher what the player has: its pages depend on it.</summary>
    private static void TellAboutPlayer(IPublisherSdk sdk)
    {
        sdk.setPlayerLevel(WQLevelManager.CurLevel);
        sdk.setPlayerDayCharge(IAPManager_New.GetDayCharge());
        sdk.setPlayerTotalPrice(IAPManager_New.RechargeCount);
        sdk.setPlayerScore(int.TryParse(Prefs.GetString("friendCurNum"), CultureInfo.InvariantCulture, out var friends) ? friends : 0);
        sdk.setPlayerDropCount(getDropCount());
        sdk.setPlayerData(string.Concat(IconManager.allIconList.Where(static icon => !icon.IsLock).Select(static icon => $"{icon.id}_")));
    }

    /// <summary>The VIP level, the coins and the gems, as the publisher writes them.</summary>
    private static string getDropCount() =>
        $"{getItemIdByName("vip")}_{IAPManager_New.CurVipLevel}_1"
        + $",{getItemIdByName("coin")}_{InventoryHelper.CountOf("coin")}_1"
        + $",{getItemIdByName("key")}_{InventoryHelper.CountOf("key")}_1";
}
