namespace Shopvane;

/// <summary>Rewarded videos in the market. There are none yet, so nothing offers one.</summary>
public static class MarketVideo
{
    public static bool IsAvailable => false;

    /// <param name="success">Runs when a video was watched to its end.</param>
    public static void PlayVideo(Action success) => Log.Info("There is no video to show");
}
