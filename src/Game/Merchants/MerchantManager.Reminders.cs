namespace Shopvane;

/// <summary>Reminds a player who is away that a merchant leaves soon, or is back. The merchants ask for it when the player leaves the game.</summary>
public partial class MerchantManager
{
    private const string Departing = "_departing", Returned = "_returned";

    private const long Ahead = 3 * WQTime.HOUR;

    /// <param name="merchantData">The merchant who leaves.</param>
    /// <param name="merchantArriveTimeStamp">When the merchant came.</param>
    /// <param name="incompleteOfferCount">How many goods the merchant still waits for.</param>
    public static void AddMerchantDepartingLocalNotification(ProtoMerchant merchantData, long merchantArriveTimeStamp, int incompleteOfferCount) => Remind(
        merchantData, Departing, merchantArriveTimeStamp + merchantData.activeSeconds - Ahead,
        "itemCount", incompleteOfferCount, "countNoun", VLoc.TK("App", merchantData.id + Departing + "_noun", "", incompleteOfferCount));

    public static void AddMerchantReturnedLocalNotification(ProtoMerchant merchantData, long merchantDepartTimeStamp, int completeOfferCount) =>
        Remind(merchantData, Returned, merchantDepartTimeStamp + merchantData.waitSeconds, "itemCount", completeOfferCount);

    /// <summary>Removes both reminders of a merchant.</summary>
    public static void RemoveMerchantLocalNotifications(ProtoMerchant merchantData)
    {
        NotificationManager.Instance?.RemoveLocalNotification(NotificationSubtype.Others, merchantData.id + Departing);
        NotificationManager.Instance?.RemoveLocalNotification(NotificationSubtype.Others, merchantData.id + Returned);
    }

    private static void Remind(ProtoMerchant merchant, string what, long time, params object?[] replacements)
    {
        RemoveMerchantLocalNotifications(merchant);
        NotificationManager.Instance?.AddLocalNotification(
            NotificationSubtype.Others, 2, merchant.id + what, VLoc.T2("App", merchant.id + what, replacements) ?? "", time, NotificationAggregation.None, "");
    }
}
