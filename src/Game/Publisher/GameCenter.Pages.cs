using System.Globalization;

namespace Shopvane;

public partial class GameCenter
{
    /// <summary>Asks for today's reward of a month card. The switches tell what came of it.</summary>
    /// <param name="isSecond">Of the second of the two cards.</param>
    public void ReceiveTodayMonthCard(bool isSecond = false) => Sdk?.commonMethodT(isSecond ? "game/getVipRewardCu" : "game/getVipReward", "", GetPackList);

    public static void ShowEmailPage() => Show(static sdk => sdk.getMailPage(), static sdk => sdk.showMailDialog());

    public static void ShowAdPage() => Show(static sdk => sdk.getAdPage(), static sdk => sdk.getAdPage());

    public static void ShowActivityPage() => Show(static sdk => sdk.getActivityPage(), static sdk => sdk.showActivityDialog());

    public static int GetNeverReadMailNum() => (GoogleSymble.isGoogle ? Overseas?.getNeverReadMailNum() : Sdk?.getNeverReadMailNum()) ?? 0;

    private static void Show(Action<IPublisherSdk> page, Action<IOverseasSdk> pageAbroad)
    {
        if (GoogleSymble.isGoogle && Overseas is { } abroad)
            pageAbroad(abroad);
        else if (!GoogleSymble.isGoogle && Sdk is { } sdk)
        {
            TellAboutPlayer(sdk);
            page(sdk);
        }
    }

    /// <summary>The publisher's pages speak to the player by what he has.</summary>
    private static void TellAboutPlayer(IPublisherSdk sdk)
    {
        sdk.setPlayerLevel(WQLevelManager.CurLevel);
        sdk.setPlayerScore(int.TryParse(Prefs.GetString("friendCurNum"), CultureInfo.InvariantCulture, out var friends) ? friends : 0);
        sdk.setPlayerDropCount(string.Join(',', new[] { "coin", "key" }.Select(static item => $"{getItemIdByName(item)}_{InventoryHelper.CountOf(item)}_1")));
    }
}
