namespace Shopvane;

/// <summary>What the payment service tells about the game, and the way to it.</summary>
public static partial class PaymentSDK
{
    /// <summary>Any network at all.</summary>
    public static bool IsNetworkOpen() => ServiceAddresses.Current.IsNetworkOpen();

    /// <summary>Asks whether to leave. Whoever calls it has saved already.</summary>
    public static void exitGame()
    {
        var hasGoods = SuperMarketMgr.Instance.shelfGoodsDatas.Exists(static goods => goods.remainNum > 0);
        var body = hasGoods ? "ExitGame_Body" : "ExitGame_BodyEmpty";
        var dialog = WQGenericMultifunctionDialog.OpenLocalized("ExitGame_Title", body, "ExitGame_Stay", "ExitGame_Leave");
        if (dialog == null)
            App.Quit();
        else
            dialog.SetButtonCallbacks([null, App.Quit]).HardwareBackButtonIndex = 0;
    }

    /// <summary>The publisher's words about the game, with "\n" for a line break.</summary>
    public static string getabout() => GameText.Of("about_text");

    public static string gethelp() => GameText.Of("help_text");
}
