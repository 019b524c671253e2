namespace Shopvane;

/// <summary>Gems for short films.</summary>
public partial class MarketHud
{
    /// <summary>Away while there is no film to see.</summary>
    public SceneObject? buttonVideo;

    [Callable]
    public void OnVideoGift()
    {
        if (Press())
            WatchForGems(QRNSDKAssist.MarketGift);
    }

    /// <param name="position">Where the film was offered.</param>
    public static void WatchForGems(int position)
    {
        var gems = GameCenter.Instance?.video_reward_key ?? 0;
        QRNSDKAssist.ShowCommonDomobVideo(position, () => PayForVideo(gems), GameText.Of("VGotCash", gems));
    }

    private static void PayForVideo(int gems)
    {
        DooberReward(Vector3.Zero, "key", gems);
        SuperMarketMgr.Instance.VideoNum++;
    }

    private void ShowVideoButton()
    {
        if (buttonVideo == null)
            return;
        buttonVideo.Active = QRNSDKAssist.HasPosVideo(QRNSDKAssist.MarketGift);
        buttonVideo.Parent.Alive()?.Get<Grid>()?.Reposition();
    }
}
