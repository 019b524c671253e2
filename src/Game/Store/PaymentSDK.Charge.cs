namespace Shopvane;

public static partial class PaymentSDK
{
    private const int Nothing = -1;
    private const string ShoppingBags = "1f6cd-fe0f";

    private static readonly PerRun<IPaymentService?> service = new(static () => null);
    private static readonly PerRun<int> current = new(static () => Nothing);

    /// <summary>What takes the money; without it nothing is for sale.</summary>
    public static IPaymentService? Service
    {
        get => GoogleSymble.isGoogle && GameCenter.Overseas is { } abroad ? new GameCenter.Till(abroad) : service.Value;
        set => service.Value = value;
    }

    /// <summary>What is being paid for; -1 for nothing.</summary>
    public static int curPayId => current.Value;

    /// <summary>Asks for a payment. While another one runs nothing happens, and what that one buys stays its own.</summary>
    /// <param name="chargeIndex">Which pay point.</param>
    /// <param name="chargePos">From where it was asked, for the statistics.</param>
    /// <param name="goods">What the player reads on the bill.</param>
    /// <param name="deliver">Hands over what was paid for, all at once: the game is saved right after it.</param>
    /// <param name="refused">The player has changed his mind, or the payment failed.</param>
    /// <param name="picture">What the player sees on the bill.</param>
    /// <param name="package">Which package of the design data it is, if it is one.</param>
    public static void doCharge(
        int chargeIndex, int chargePos, string goods, Action deliver, Action? refused = null, string? picture = null, string package = "")
    {
        if (curPayId != Nothing || Service is not { } bank)
            return;
        var price = PayConstant.getPayPointPrice(chargeIndex);
        if (price <= 0)
        {
            // What has no price is not for sale, and not a present either.
            Log.Error($"Pay point {chargeIndex} has no price: {goods} cannot be bought");
            refused?.Invoke();
            return;
        }
        current.Value = chargeIndex;
        bank.Charge(chargeIndex, goods, picture ?? ShoppingBags, price, isPaid =>
        {
            current.Value = Nothing;
            if (!isPaid)
            {
                refused?.Invoke();
                return;
            }
            deliver();
            Count(package, price / 100f, chargeIndex, chargePos);
            Prefs.Save();
            WQGameManager.Instance?.SaveUserBlob(true);
        });
    }

    /// <summary>All that was paid is counted here, on whatever road it came.</summary>
    /// <param name="package">Names what was bought; may be empty.</param>
    public static void Count(string package, float paid, int payPoint, int place)
    {
        WQEngineNotifications.RaiseSound("sndPaymentDone");
        IAPManager_New.Recharge((int)paid);
        PlayerPurchaseTracker.Instance?.UpdatePurchaseData(package, paid);
        GameCenter.SendChargeTypeLog(paid, payPoint, place);
        QX.Vdk.QXInstalltracker.TrackPaymentEventForAmount(paid);
        GameCenter.SendDeathTypeLog();
    }
}
