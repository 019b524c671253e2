namespace Shopvane;

/// <summary>Reminds a player who is away that a merchant leaves soon, or is back. The merchants ask for it when the player leaves the game.</summary>
public partial class MerchantManager
{
    private const string Departing = "_departing", Returned = "_returned";

    private const long Ahead = 3 * WQTime.HOUR;

    /// <param name="merchantData">The merchant who leaves.</param>
    /// <param name="merchantArriveTimeStamp">When the merchant came.</param>
    /// <param name="incompleteOfferCount">How many goods the merchant still waits for.</param>
    /// <param name="ready">Goods that the merchant wants and the player has. They are named if nothing is missing.</param>
    public static void AddMerchantDepartingLocalNotification(
        ProtoMerchant merchantData, long merchantArriveTimeStamp, int incompleteOfferCount, IEnumerable<KeyValuePair<string, int>>? ready = null)
    {
        var leaves = merchantArriveTimeStamp + merchantData.activeSeconds;
        var text = incompleteOfferCount == 0 && ready is not null
            ? VLoc.T2("App", "Reactivation_SellGoods", "goods", Currency.Words(ready))
            : VLoc.T2(
                "App", merchantData.id + Departing,
                "time", LocaleFormatter.formatTime(WQTime.ToLocalDateTime(leaves), hasSeconds: false),
                "itemCount", incompleteOfferCount, "countNoun", VLoc.TK("App", merchantData.id + Departing + "_noun", "", incompleteOfferCount));
        Remind(merchantData, Departing, leaves - Ahead, leaves, text);
    }

    public static void AddMerchantReturnedLocalNotification(ProtoMerchant merchantData, long merchantDepartTimeStamp, int completeOfferCount)
    {
        var returns = merchantDepartTimeStamp + merchantData.waitSeconds;
        var text = VLoc.T2("App", merchantData.id + Returned, "itemCount", completeOfferCount);
        Remind(merchantData, Returned, returns, returns + merchantData.activeSeconds, text);
    }

    /// <summary>Removes both reminders of a merchant.</summary>
    public static void RemoveMerchantLocalNotifications(ProtoMerchant merchantData)
    {
        NotificationManager.Instance?.RemoveLocalNotification(NotificationSubtype.Others, merchantData.id + Departing);
        NotificationManager.Instance?.RemoveLocalNotification(NotificationSubtype.Others, merchantData.id + Returned);
    }

    /// <param name="leaves">When the merchant leaves after that.</param>
    private static void Remind(ProtoMerchant merchant, string what, long time, long leaves, string? text)
    {
        RemoveMerchantLocalNotifications(merchant);
        NotificationManager.Instance?.AddLocalNotification(
            NotificationSubtype.Others, 2, merchant.id + what, text ?? "", time, NotificationAggregation.None, "", lastTime: leaves);
    }
}
