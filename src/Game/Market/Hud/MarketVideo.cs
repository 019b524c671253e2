using System.Globalization;

namespace Shopvane;

/// <summary>A button that offers a short film for less waiting. It hides once the day's films are seen.</summary>
public class MarketVideo : Component
{
    private const int MostPerDay = 10;

    public static event Action? OnVideoPlayed;

    /// <summary>Films seen today.</summary>
    public static int videoCount
    {
        get => Prefs.GetInt(TodayKey);
        private set => Prefs.SetInt(TodayKey, value);
    }

    private static string TodayKey =>
        "marketvideo" + WQTime.ToLocalDateTime(WQTime.CurrentUnix()).Date.ToString(CultureInfo.InvariantCulture);

    public override void Start()
    {
        OnVideoPlayed += UpdateActive;
        UpdateActive();
    }

    public override void OnDestroy() => OnVideoPlayed -= UpdateActive;

    /// <param name="watched">Runs when the film was watched to its end.</param>
    public static void PlayVideo(Action watched)
    {
        if (FTUEManager.IsOnRails() || WQUIManager.Instance?.OpenDialogByName("VideoScreen")?.Get<VideoScreen>() is not { } screen)
            return;
        screen.Play(() =>
        {
            watched();
            PlayVideoSuccess();
        });
    }

    private static void PlayVideoSuccess()
    {
        videoCount++;
        SuperMarketMgr.Instance.VideoNum++;
        OnVideoPlayed?.Invoke();
    }

    private void UpdateActive() => Owner.Active = videoCount < MostPerDay;
}
