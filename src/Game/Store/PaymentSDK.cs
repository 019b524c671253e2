namespace Shopvane;

/// <summary>Payments, and what else the payment service offers: the way out of the game, and texts about it.</summary>
public static partial class PaymentSDK
{
    /// <summary>Whether there is any network at all.</summary>
    public static bool IsNetworkOpen() => ServiceAddresses.Current.IsNetworkOpen();

    /// <summary>Asks the player whether to leave. The caller has saved the game already.</summary>
    public static void exitGame()
    {
        var market = SuperMarketMgr.Instance;
        var hasGoods = market.shelfGoodsDatas.Exists(static goods => goods.remainNum > 0);
        // What stays in the storehouse earns nothing tonight. A rented robot puts it up by itself.
        var canPutUp = !market.RobotAlreadyBuy
            && SuperMarket.Instance.Alive()?.shelfList.Exists(static shelf => shelf is { IsIdleAndEmpty: true, CanBeStocked: true }) == true;
        var canOrder = hasGoods && !canPutUp && CanOrderForTomorrow();
        var body = !hasGoods ? "ExitGame_BodyEmpty" : canPutUp ? "ExitGame_BodyGoods" : canOrder ? "ExitGame_BodyOrder" : "ExitGame_Body";
        var dialog = WQGenericMultifunctionDialog.OpenLocalized("ExitGame_Title", body, canOrder ? "ExitGame_Order" : "ExitGame_Stay", "ExitGame_Leave");
        if (dialog == null)
            App.Quit();
        else
            dialog.SetButtonCallbacks([canOrder ? Order : null, App.Quit]).HardwareBackButtonMessage = dialog.Close;

        void Order()
        {
            dialog.Close();
            StoreHouseManager.ShowGoodsForTomorrow();
        }
    }

    /// <summary>The publisher's words about the game, with "\n" for a line break.</summary>
    public static string getabout() => GameText.Of("about_text");

    public static string gethelp() => GameText.Of("help_text");

    /// <summary>Whether orders now fill several shelves tomorrow. A rented robot would sell the goods before.</summary>
    private static bool CanOrderForTomorrow() =>
        !MarketOfflineManager.MarketOnRails && !SuperMarketMgr.Instance.RobotAlreadyBuy
        && StoreHouseManager.AffordableOf(StoreHouseManager.GoodsForTomorrow).Count > 1;
}
