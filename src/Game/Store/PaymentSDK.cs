namespace Shopvane;

/// <summary>The payment bridge. No pay point is open yet, so a charge never begins.</summary>
public class PaymentSDK
{
    public static PaymentSDK getInstance => Made.Value;

    public static PaymentSDK Instance => Made.Value;

    private static readonly PerRun<PaymentSDK> Made = new(() => new PaymentSDK());

    /// <summary>The pay point of the charge in progress, 0 when none is.</summary>
    public int curPayId;

    /// <summary>Any network at all.</summary>
    public static bool IsNetworkOpen() => ServiceAddresses.Current.IsNetworkOpen();

    /// <summary>Asks whether to leave. Whoever calls it has saved already.</summary>
    public void exitGame()
    {
        var dialog = WQGenericMultifunctionDialog.OpenLocalized("ExitGame_Title", "ExitGame_Body", "ExitGame_Leave", "ExitGame_Stay");
        if (dialog == null)
            App.Quit();
        else
            dialog.SetButtonCallbacks([App.Quit, null]).HardwareBackButtonIndex = 1;
    }

    /// <summary>The publisher's words about the game, with "\n" for a line break.</summary>
    public static string getabout() => GameText.Of("about_text");

    public static string gethelp() => GameText.Of("help_text");

    public void doCharge(int payId, int status) => Log.Info($"No payment for pay point {payId}: the shop is not open yet");
}
