namespace Shopvane;

/// <summary>A button that offers a short film to shorten a wait. It disappears once the player has seen all films of the day.</summary>
public class MarketVideo : Component
{
    private const int MostPerDay = 10;

    public static event Action? OnVideoPlayed;

    /// <summary>How many films the player has watched today to shorten a wait.</summary>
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
