namespace Shopvane;

/// <summary>Gems and coins for short films.</summary>
public partial class MarketHud
{
    /// <param name="item">Gems or coins.</param>
    /// <param name="position">Where the film was offered.</param>
    public static void WatchFor(string item, int position)
    {
        var amount = FilmReward(item);
        QRNSDKAssist.ShowCommonDomobVideo(position, () => PayForVideo(item, amount), GameText.Of(item == "coin" ? "VGotCoins" : "VGotCash", amount));
    }

    /// <summary>0 for what no film brings.</summary>
    public static int FilmReward(string item) => GameCenter.Instance is not { } center ? 0 : item switch
    {
        "coin" => center.video_reward_coin,
        "key" => center.video_reward_key,
        _ => 0,
    };

    private static void PayForVideo(string item, int amount)
    {
        DooberReward(Vector3.Zero, item, amount);
        SuperMarketMgr.Instance.VideoNum++;
    }
}
