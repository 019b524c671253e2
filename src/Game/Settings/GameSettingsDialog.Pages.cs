using QX.Vdk;

namespace Shopvane;

/// <summary>Web pages that other screens open as well. Their addresses come with the runtime values.</summary>
public partial class GameSettingsDialog
{
    private const float OfflineSeconds = 5f;
    private const string SupportPage = "PlayerSupportURL", MailPage = "EmailSupportURL", LikePage = "GooglePlusOneURL";

    public static bool HasSupportPage => HasAddress(SupportPage);

    private static string Blog => "BlogURL_" + QXConstants.LocaleCode is var inOwnLanguage && HasAddress(inOwnLanguage) ? inOwnLanguage : "BlogURLAndroid";

    private static string RatingPage => "RateUsURL" + GameHelper.PlatformId;

    /// <summary>Opens the support page and tells it who asks, and on which computer.</summary>
    public static void ShowPlayerSupportPage() =>
        WhenOnline(SupportPage, static page => UrlOpener.Show($"{page}{SupportQuery.Write()}?locale={Uri.EscapeDataString(QXConstants.LocaleCode)}"));

    public static void GoToPlusOneURL() => WhenOnline(LikePage, VisitUrl);

    /// <summary>Opens a web page once the player has agreed to leave the game for it.</summary>
    public static void VisitUrl(string url)
    {
        var question = WQGenericMultifunctionDialog.OpenLocalized(
            "GameSettings_ExitingAppConfirmTitle", "GameSettings_ExitingAppConfirmBody",
            "GameSettings_ExitingAppConfirmButton", "GameSettings_ExitingAppCancelButton");
        if (question == null)
            return;
        question.SetButtonCallbacks([
            () =>
            {
                UrlOpener.Show(url);
                question.Close();
            },
        ]);
        (question.HardwareBackButtonIndex, question.DismissOnFocusOutside) = (1, true);
    }

    [Callable]
    public static void OnPlayerSupportClick() => ShowPlayerSupportPage();

    /// <summary>The button for it is only shown while the game has advertising.</summary>
    [Callable]
    public static void OnMoreGamesClick() => AdManager.ShowMoreGames();

    [Callable]
    public static void OnBlogClick() => WhenOnline(Blog, VisitUrl);

    [Callable]
    public static void OnEmailSupportClick() => WhenOnline(MailPage, VisitUrl);

    [Callable]
    public static void OnGPlusOneClick() => GoToPlusOneURL();

    [Callable]
    public static void OnRateUsClick() => WhenOnline(RatingPage, VisitUrl);

    [Callable]
    public static void OnPrivacyPolicyClick() => ShowPrivacy();

    [Callable]
    public static void OnTermsOfServiceClick() => ShowTerms();

    internal static void ShowPrivacy() => ShowLegalPage("PrivacyPolicyURL", "ui_Privacy", "privacy_text");

    internal static void ShowTerms() => ShowLegalPage("ToSURL", "ui_Terms", "terms_text");

    /// <summary>Opens the publisher's page if there is one, else shows the text that comes with the game.</summary>
    private static void ShowLegalPage(string setting, string title, string text)
    {
        if (WQProtoDatabase.GetSetting(setting)?.stringValue is not { Length: > 0 } page)
            WQGenericDialog.Open(GameText.Of(title), GameText.Of(text).Replace(@"\n", "\n"), VLoc.T("App", "OK"), null);
        else if (WQNetStatus.IsOnline())
            VisitUrl(page);
        else
            ToasterHelper.ShowMDSToaster(OfflineSeconds);
    }

    private static bool HasAddress(string name) => SavedValue.Read(WQVRuntime.Current, name, "").Length > 0;

    private static void WhenOnline(string address, Action<string> open)
    {
        if (!WQNetStatus.IsOnline())
            ToasterHelper.ShowMDSToaster(OfflineSeconds);
        else if (SavedValue.Read(WQVRuntime.Current, address, "") is { Length: > 0 } page)
            open(page);
    }
}
