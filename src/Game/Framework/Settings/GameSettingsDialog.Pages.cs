/*
 * Leads to web pages whose addresses are read at run time: WhenOnline checks the connection and
 * the address, then passes it to a callback that opens it at once or, through VisitUrl, after a
 * question.
 */
using QX.Vdk;

namespace Shopvane;

/// <summary>The pages outside of the game that other screens lead to as well. Their addresses come with the runtime values.</summary>
public partial class GameSettingsDialog
{
    private const float OfflineSeconds = 2f;

    /// <summary>
    /// "?locale=" is simply appended, so the configured address must not carry a query of its own.
    /// </summary>
    public static void ShowPlayerSupportPage() =>
        WhenOnline("PlayerSupportURL", static page => UrlOpener.Show($"{page}?locale={Uri.EscapeDataString(QXConstants.LocaleCode)}"));

    public static void GoToPlusOneURL() => WhenOnline("GooglePlusOneURL", VisitUrl);

    /// <summary>Asks first.</summary>
    public static void VisitUrl(string url)
    {
        var question = WQGenericMultifunctionDialog.OpenLocalized(
            "GameSettings_ExitingAppConfirmTitle", "GameSettings_ExitingAppConfirmBody",
            "GameSettings_ExitingAppConfirmButton", "GameSettings_ExitingAppCancelButton");
        if (question == null)
            return;
        // Only the confirming button, index 0, gets a callback. The hardware back button is set to
        // index 1, the cancelling one, and so opens nothing.
        question.SetButtonCallbacks([
            () =>
            {
                UrlOpener.Show(url);
                question.Close();
            },
        ]);
        (question.HardwareBackButtonIndex, question.DismissOnFocusOutside) = (1, true);
    }

    /// <summary>
    /// Offline, a toast appears and the address is not even read. A missing or empty address ends
    /// without a message.
    /// </summary>
    private static void WhenOnline(string address, Action<string> open)
    {
        if (!WQNetStatus.IsOnline())
            ToasterHelper.ShowMDSToaster(OfflineSeconds);
        else if (SavedValue.Read(WQVRuntime.Current, address, "") is { Length: > 0 } page)
            open(page);
    }
}
