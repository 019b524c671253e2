namespace Shopvane;

/// <summary>Gems and coins for short films.</summary>
public static class Films
{
    /// <param name="item">Gems or coins.</param>
    /// <param name="position">Where the film was offered.</param>
    public static void WatchFor(string item, int position)
    {
        var amount = RewardOf(item);
        QRNSDKAssist.ShowCommonDomobVideo(position, Pay, GameText.Of(item == "coin" ? "VGotCoins" : "VGotCash", amount));

        void Pay()
        {
            MarketHud.DooberReward(Vector3.Zero, item, amount);
            SuperMarketMgr.Instance.VideoNum++;
        }
    }

    /// <summary>0 for what no film brings.</summary>
    public static int RewardOf(string item) => GameCenter.Instance is not { } center ? 0 : item switch
    {
        "coin" => center.video_reward_coin,
        "key" => center.video_reward_key,
        _ => 0,
    };
}
