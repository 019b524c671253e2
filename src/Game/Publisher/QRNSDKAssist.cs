using System.Globalization;

namespace Shopvane;

/// <summary>Short films that the player is paid for watching. Every place that offers one has its own number below zero.</summary>
public static class QRNSDKAssist
{
    public const int Shortage = -3;
    public const int FamilyGift = -4;
    public const int SpeedUp = -6;
    public const int MarketGift = -7;
    public const int CustomerGift = -8;

    /// <summary>The publisher's number for films among its adverts.</summary>
    private const int Film = 1;

    private const int MostPerDay = 20;

    /// <summary>How many films a day may give something. Those that end a wait don't count.</summary>
    private const int MostPaidPerDay = 3;

    /// <summary>Seconds after which a film counts as failed: none takes that long.</summary>
    private const float LongestFilm = 120f;

    /// <summary>Raised when a film was watched to its end.</summary>
    public static event Action? OnVideoSuccess;

    /// <summary>Films seen today, wherever they were offered.</summary>
    public static int todayPlayVideoCount
    {
        get => Prefs.GetInt(KeyOfToday("todayPlayVideoRecordKey"));
        private set => Prefs.SetInt(KeyOfToday("todayPlayVideoRecordKey"), value);
    }

    private static int PaidToday
    {
        get => Prefs.GetInt(KeyOfToday("paidVideoRecordKey"));
        set => Prefs.SetInt(KeyOfToday("paidVideoRecordKey"), value);
    }

    /// <summary>Shows the films of the edition abroad; null at home, where the game shows its own.</summary>
    private static IOverseasSdk? Abroad => GoogleSymble.isGoogle ? GameCenter.Overseas : null;

    /// <summary>Whether there is a film for this place now.</summary>
    public static bool HasPosVideo(int position) =>
        position < 0 && todayPlayVideoCount < MostPerDay && (position == SpeedUp || PaidToday < MostPaidPerDay)
        && (Abroad is not { } sdk || sdk.hasAdType(Film) && Json.Read(sdk.getVideoPosInfo()) is List<object?> places && places.Contains((long)position));

    /// <summary>Shows a film, unless the tutorial leads the player.</summary>
    /// <param name="successCallback">Runs when the film was watched to its end.</param>
    /// <param name="successTostText">Shown to the player afterwards, unless it is empty. The edition abroad never shows it.</param>
    public static void ShowCommonDomobVideo(int pos, Action? successCallback, string successTostText)
    {
        if (pos >= 0 || Lessons.IsOnRails())
            return;
        if (!HasPosVideo(pos))
            MarketTools.Notice("VideoPlayFail");
        else if (Abroad is { } sdk)
            ShowAdAndVideo(sdk, pos, Watched);
        else if (WQUIManager.Instance?.OpenDialogByName("VideoScreen")?.Get<VideoScreen>() is { } screen)
            screen.Play(pos == SpeedUp ? "ui_VideoText" : "ui_VideoReward", Watched);
        else
            MarketTools.Notice("VideoPlayFail");

        void Watched()
        {
            successCallback?.Invoke();
            todayPlayVideoCount++;
            if (pos != SpeedUp)
                PaidToday++;
            OnVideoSuccess?.Invoke();
            if (successTostText.Length > 0 && !GoogleSymble.isGoogle)
                MarketTools.ShowMarketToaster(successTostText, 1.5f);
        }
    }

    /// <summary>The name of a preference that starts over each day.</summary>
    public static string KeyOfToday(string key) =>
        key + WQTime.ToLocalDateTime(WQTime.CurrentUnix()).Date.ToString(CultureInfo.InvariantCulture);

    /// <summary>Shows a film of the publisher's, while the game is silent. Only the first answer counts. Without one, the sound returns as well.</summary>
    private static void ShowAdAndVideo(IOverseasSdk sdk, int position, Action watched)
    {
        var isOver = false;
        GameSounds.MuteForFilm();
        sdk.ShowWithCallbackName(position, Answer);
        GameCenter.Instance.Alive()?.StartRoutine(GiveUp());

        // The detail is the kind of advert, and for "OnCD" also the seconds until the next.
        void Answer(string outcome, string detail)
        {
            if (isOver)
                return;
            isOver = true;
            GameSounds.ApplySavedLevels();
            var parts = detail.Split('_');
            if (!int.TryParse(parts[0], CultureInfo.InvariantCulture, out var kind) || kind != Film)
                return;
            if (outcome is "OnSuccess" or "OnVIPSkip")
                watched();
            else
                MarketTools.ShowMarketToaster(outcome == "OnCD" ? GameText.Of("VideoCD", parts[^1]) : GameText.Of("VideoPlayFail"), 1.5f);
        }

        IEnumerator GiveUp()
        {
            yield return Wait.RealSeconds(LongestFilm);
            Answer("OnFail", $"{Film}");
        }
    }
}
