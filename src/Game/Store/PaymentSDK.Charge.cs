namespace Shopvane;

public static partial class PaymentSDK
{
    private const int Nothing = -1;
    private const string ShoppingBags = "1f6cd-fe0f";

    private static readonly PerRun<IPaymentService?> service = new(static () => null);
    private static readonly PerRun<int> current = new(static () => Nothing);

    /// <summary>The service that takes the money. Without one, nothing is for sale.</summary>
    public static IPaymentService? Service
    {
        get => GoogleSymble.isGoogle && GameCenter.Overseas is { } abroad ? new GameCenter.Till(abroad) : service.Value;
        set => service.Value = value;
    }

    /// <summary>The pay point that is being paid; -1 for none.</summary>
    public static int curPayId => current.Value;

    /// <summary>Asks for a payment. Does nothing while another one is running.</summary>
    /// <param name="chargeIndex">The pay point.</param>
    /// <param name="chargePos">Where in the game the player asked for it, for the statistics.</param>
    /// <param name="goods">The text on the bill.</param>
    /// <param name="deliver">Hands over all that was paid for, at once: the game is saved right after it.</param>
    /// <param name="refused">Called if the player changes their mind, or the payment fails.</param>
    /// <param name="picture">The picture on the bill.</param>
    /// <param name="package">The id of the package in the design data, if it is one.</param>
    public static void doCharge(
        int chargeIndex, int chargePos, string goods, Action deliver, Action? refused = null, string? picture = null, string package = "")
    {
        if (curPayId != Nothing || Service is not { } bank)
            return;
        var price = PayConstant.getPayPointPrice(chargeIndex);
        if (price <= 0)
        {
            // Something without a price is not for sale, but not free either.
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
            WQGameManager.Instance?.SaveUserBlob(saveImmediate: true);
        });
    }

    /// <summary>Counts a purchase. All that is paid comes here, whichever way it was bought.</summary>
    /// <param name="package">The id of what was bought; may be empty.</param>
    public static void Count(string package, float paid, int payPoint, int place)
    {
        WQEngineNotifications.RaiseSound("sndPaymentDone");
        // The player pays more for a few things than their pay point says. All of that counts, as the shop tells how much is still to be spent.
        IAPManager_New.Recharge(Math.Max((int)paid, PayConstant.InPlayMoney(payPoint) / 10));
        PlayerPurchaseTracker.Instance?.UpdatePurchaseData(package, paid);
        GameCenter.SendChargeTypeLog(paid, payPoint, place);
        QX.Vdk.QXInstalltracker.TrackPaymentEventForAmount(paid);
        GameCenter.SendDeathTypeLog();
    }
}
