using System.Globalization;

namespace Shopvane;

/// <summary>Short films that pay for being watched. Every place that offers one has its own number below zero.</summary>
public static class QRNSDKAssist
{
    public const int Shortage = -3;
    public const int SpeedUp = -6;
    public const int MarketGift = -7;
    public const int CustomerGift = -8;

    private const int MostPerDay = 20;

    /// <summary>Films that give something, rather than end a wait.</summary>
    private const int MostPaidPerDay = 3;

    /// <summary>A film was watched to its end.</summary>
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

    /// <summary>Whether there is a film for this place now.</summary>
    public static bool HasPosVideo(int position) =>
        position < 0 && todayPlayVideoCount < MostPerDay && (position == SpeedUp || PaidToday < MostPaidPerDay);

    /// <summary>Shows a film, unless the tutorial leads the player.</summary>
    /// <param name="successCallback">Runs when it was watched to its end.</param>
    /// <param name="successTostText">Told to the player afterwards; empty tells nothing.</param>
    public static void ShowCommonDomobVideo(int pos, Action? successCallback, string successTostText)
    {
        if (pos >= 0 || FTUEManager.IsOnRails())
            return;
        if (!HasPosVideo(pos) || WQUIManager.Instance?.OpenDialogByName("VideoScreen")?.Get<VideoScreen>() is not { } screen)
        {
            MarketTools.Notice("VideoPlayFail");
            return;
        }
        screen.Play(pos == SpeedUp ? "ui_VideoText" : "ui_VideoReward", () =>
        {
            successCallback?.Invoke();
            todayPlayVideoCount++;
            if (pos != SpeedUp)
                PaidToday++;
            OnVideoSuccess?.Invoke();
            if (successTostText.Length > 0)
                MarketTools.ShowMarketToaster(successTostText, 1.5f);
        });
    }

    /// <summary>A preference that begins anew each day.</summary>
    public static string KeyOfToday(string key) =>
        key + WQTime.ToLocalDateTime(WQTime.CurrentUnix()).Date.ToString(CultureInfo.InvariantCulture);
}
