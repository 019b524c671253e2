namespace Shopvane;

/// <summary>Reminders that the game adds by itself: for players who have stayed away for days, and for the second day.</summary>
public partial class NotificationManager
{
    private const int Tips = 11;

    /// <summary>An event that ends sooner is no reason to come back.</summary>
    private const int LeastEventSeconds = 3 * WQTime.HOUR;

    private static readonly int[] ReactivationDays = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 21, 30, 45];

    private readonly List<NotificationItem> _reactivationNotifications = [];

    /// <summary>The names of goods that the order board asks for and the player has. Other merchants may have left when the player reads about it.</summary>
    public static List<string> GetCheckedOffers(int maxOfferNumber) =>
    [
        .. (OrderboardMerchantComponent._Instance.Alive()?.GetOffers() ?? []).Where(static offer => offer.check())
            .Select(static offer => ItemManager.Instance?.GetItem(offer.itemId)?.GetItemName() ?? "")
            .Where(static name => name.Length > 0).Take(maxOfferNumber),
    ];

    public static bool HasExpandableLand() => LandExpansionManager.Instance is { } land && land.GetPossibleExpansions().Exists(land.CanExpand);

    /// <summary>The names of all that is ready on fields and in workshops, each once.</summary>
    public static List<string> GetCollectableItems()
    {
        if (ItemManager.Instance is not { } items)
            return [];
        var fields = SceneObject.FindAll<MillStage>()
            .Where(static mill => mill.Tap)
            .Select(static mill => (mill.Get<WQDataScript>()?.Data as ProtoMill)?.lootItem);
        var workshops = CraftingManager.Instance?.Jobs.Values.Where(static job => job.State == CraftingState.Done).Select(static job => job.RewardName) ?? [];
        return [.. fields.Concat(workshops).Distinct().Select(id => items.GetItem(id ?? "")?.GetItemName() ?? "").Where(static name => name.Length > 0)];
    }

    private void SetupReactivationNotifications()
    {
        _reactivationNotifications.Clear();
        foreach (var days in ReactivationDays)
            _reactivationNotifications.Add(
                new(NotificationSubtype.Reactivation, $"shopm_notif_{days}day", "", 1, days * SECONDS_PER_DAY, "", "", NotificationAggregation.None)
                {
                    reactivationDay = days,
                });
    }

    /// <summary>Adds these reminders, with other words each time. While there is an event, about half of them speak of it.</summary>
    private void AddReactivationNotifications()
    {
        var now = WQTime.CurrentUnix();
        var (offer, ready) = (GetCheckedOffers(1).FirstOrDefault(), GetCollectableItems());
        List<Action<NotificationItem>> ideas = [static reminder => Say(reminder, $"GamePlay_{Rng.Range(0, Tips)}", "gameplay_tips")];
        if (HasExpandableLand())
            ideas.Add(static reminder => Say(reminder, "Expand", "expansion_ready"));
        if (offer != null)
            ideas.Add(reminder => Say(reminder, "SellGoods", "good_ready_sell", new OrderedMap { ["goods"] = offer }));
        if (ready.Count > 0)
            ideas.Add(reminder => Say(reminder, "Collect", "collect_ready", new OrderedMap { ["itemName"] = ready[Rng.Range(0, ready.Count)] }));
        foreach (var reminder in _reactivationNotifications)
        {
            (reminder.triggerTimeSeconds, reminder.lastTime) = (now + reminder.reactivationDay * SECONDS_PER_DAY, long.MaxValue);
            var timedEvent = WQEventManager.Instance?.GetActiveEventsAtTime(reminder.triggerTimeSeconds, LeastEventSeconds).Find(IsOfInterest);
            if (timedEvent is null || Rng.Range(0, 2) == 0)
                ideas[Rng.Range(0, ideas.Count)](reminder);
            else if (WordsAbout(timedEvent) is > 0 and var words)
            {
                Say(reminder, $"{timedEvent.id}_{Rng.Range(0, words)}", "event_active");
                reminder.lastTime = timedEvent.endTime - LeastEventSeconds;
            }
            else
                continue;
            Insert(reminder);
        }
    }

    /// <summary>Whether the player can take part, and hasn't collected everything yet. Until an event begins, it may still know last year's prizes.</summary>
    private static bool IsOfInterest(WQEvent timedEvent) =>
        WQLevelManager.CurLevel >= timedEvent.data.levelUnlock && !(timedEvent.IsActive() && timedEvent.IsCompleteAndCollected());

    private static int WordsAbout(WQEvent timedEvent)
    {
        var count = 0;
        while (VLoc.Exists("App", $"Reactivation_{timedEvent.id}_{count}"))
            count++;
        return count;
    }

    private static void Say(NotificationItem reminder, string creativeId, string trackData, OrderedMap? tokens = null)
    {
        (reminder.creativeId, reminder.trackData) = (creativeId, trackData);
        reminder.message = VLoc.T("App", "Reactivation_" + creativeId, tokens) ?? "";
    }

    private void RemindOfSecondDay()
    {
        if (ExperimentManager.GetExperimentVariant("shopm_d1_ln") < 2 || _scheduledDayOneRetentionNotif)
            return;
        var now = WQTime.CurrentUnix();
        if (_dayZeroStartTime == -1)
        {
            _dayZeroStartTime = now;
            WQGameManager.RequestSaveUserBlob();
        }
        if (now >= _dayZeroStartTime + SECONDS_PER_DAY)
            return;
        _scheduledDayOneRetentionNotif = true;
        new NotificationItem(
            NotificationSubtype.Others, "d1_reminder", "", 1, _dayZeroStartTime + SECONDS_PER_DAY, VLoc.T("App", "Reactivation_Special_Day1") ?? "", "",
            NotificationAggregation.None).Queue();
        QX.Vdk.QXLocalNotifications.ScheduleNotifications();
    }
}
