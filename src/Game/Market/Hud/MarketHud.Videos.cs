namespace Shopvane;

/// <summary>Gems for short films.</summary>
public partial class MarketHud
{
    private const float PauseSeconds = 1f;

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
        QRNSDKAssist.ShowCommonDomobVideo(position, () => PayForVideo(gems), string.Format(LanguageConfManager.GetLanguageStrByKeyT("VGotCash"), gems));
    }

    private static void PayForVideo(int gems)
    {
        var pickup = WQUIManager.Instance!.CreateMyDoober("key", gems, Vector3.Zero, 0f, false, 1, 0, true);
        pickup.Get<MyDoober>()!.pauseTime = PauseSeconds;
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
