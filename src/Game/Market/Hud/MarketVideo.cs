namespace Shopvane;

/// <summary>A button that offers a short film for less waiting. It hides once the day's films are seen.</summary>
public class MarketVideo : Component
{
    private const int MostPerDay = 10;

    public static event Action? OnVideoPlayed;

    /// <summary>Films seen today for less waiting.</summary>
    public static int videoCount
    {
        get => Prefs.GetInt(QRNSDKAssist.KeyOfToday("marketvideo"));
        private set => Prefs.SetInt(QRNSDKAssist.KeyOfToday("marketvideo"), value);
    }

    public override void Start()
    {
        OnVideoPlayed += UpdateActive;
        UpdateActive();
    }

    public override void OnDestroy() => OnVideoPlayed -= UpdateActive;

    /// <param name="watched">Runs when the film was watched to its end.</param>
    public static void PlayVideo(Action watched) => QRNSDKAssist.ShowCommonDomobVideo(QRNSDKAssist.SpeedUp, watched + PlayVideoSuccess, "");

    private static void PlayVideoSuccess()
    {
        videoCount++;
        SuperMarketMgr.Instance.VideoNum++;
        OnVideoPlayed?.Invoke();
    }

    private void UpdateActive() => Owner.Active = videoCount < MostPerDay && QRNSDKAssist.HasPosVideo(QRNSDKAssist.SpeedUp);
}
