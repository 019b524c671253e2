namespace Shopvane;

/// <summary>Pays gems or coins for watching short films.</summary>
public static class Films
{
    /// <param name="item">"key" for gems or "coin".</param>
    /// <param name="position">Where the film was offered.</param>
    public static void WatchFor(string item, int position)
    {
        var amount = RewardOf(item);
        QRNSDKAssist.ShowCommonDomobVideo(position, Pay, GameText.Of(item == "coin" ? "VGotCoins" : "VGotCash", LocaleFormatter.formatNumber(amount)));

        void Pay()
        {
            MarketHud.DooberReward(Vector3.Zero, item, amount);
            SuperMarketMgr.Instance.VideoNum++;
        }
    }

    /// <summary>How much a film pays of this item; 0 for items that no film pays.</summary>
    public static int RewardOf(string item) => GameCenter.Instance is not { } center ? 0 : item switch
    {
        "coin" => DailyCoins.RoundGrown(item, center.video_reward_coin),
        "key" => center.video_reward_key,
        _ => 0,
    };
}
