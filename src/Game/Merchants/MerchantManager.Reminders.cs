namespace Shopvane;

/// <summary>Whoever is away hears that a merchant leaves soon, or that one is back. The merchants ask for it when the player goes.</summary>
public partial class MerchantManager
{
    private const string Departing = "_departing", Returned = "_returned";

    private const long Ahead = 3 * WQTime.HOUR;

    /// <param name="merchantData">Who leaves.</param>
    /// <param name="merchantArriveTimeStamp">When he came.</param>
    /// <param name="incompleteOfferCount">What the player still lacks for him.</param>
    public static void AddMerchantDepartingLocalNotification(ProtoMerchant merchantData, long merchantArriveTimeStamp, int incompleteOfferCount) => Remind(
        merchantData, Departing, merchantArriveTimeStamp + merchantData.activeSeconds - Ahead,
        "itemCount", incompleteOfferCount, "countNoun", VLoc.TK("App", merchantData.id + Departing + "_noun", "", incompleteOfferCount));

    public static void AddMerchantReturnedLocalNotification(ProtoMerchant merchantData, long merchantDepartTimeStamp, int completeOfferCount) =>
        Remind(merchantData, Returned, merchantDepartTimeStamp + merchantData.waitSeconds, "itemCount", completeOfferCount);

    /// <summary>Neither comes: he is here, and stays as long as the player likes.</summary>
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
