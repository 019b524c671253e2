namespace Shopvane;

/// <summary>Trade over the sea: the cargo of the player's boat, and the harbours that it calls at.</summary>
public sealed class SeafarerManager : TradeMarket
{
    private const string RentReminder = "Rental_Slot_ExpireSea";

    public static SeafarerManager? Instance { get; private set; }

    protected override string Logic => "Sea";

    public override void Attached() => Instance = this;

    /// <summary>Opens the boat's hold, or tells from which level on there is any trade.</summary>
    public static void PopSellDialog()
    {
        if (WQLevelManager.CurLevel < SeafarerManager_New.UnlockLevel)
            SeafarerManager_New.TellLocked();
        else
            WQUIManager.Instance?.OpenCustomDialog<TradeSellDialog>()?.Setup();
    }

    /// <summary>Only the boat's hold lets the player keep places before their rent is over.</summary>
    protected override void RemindOfRent()
    {
        NotificationManager.Instance?.RemoveLocalNotification(NotificationSubtype.Others, RentReminder);
        var firstEnd = Mine.Select(static place => place.autobuyTime).Where(static end => end > 0).DefaultIfEmpty().Min();
        var time = firstEnd - WQProtoDatabase.GetSetting("SeafaringSlotRenewAtSeconds");
        if (time <= WQTime.CurrentUnix())
            return;
        var text = VLoc.T("App", "tradeSlotExpiringSoon") ?? "";
        NotificationManager.Instance?.AddLocalNotification(
            NotificationSubtype.Others, 3, RentReminder, text, time, NotificationAggregation.None, "", lastTime: firstEnd);
    }
}
