namespace Shopvane;

/// <summary>Puts out a few free chests a day: the first some time after that of the day before was opened, the others soon after one another.</summary>
public class DailyTreasureChest : SavedComponent
{
    public const string FTUE_TREASURE_CHEST = "FTUE_Orla_Phase_01";

    private const string Loot = "DailyTreasureChest_loot", Reminder = "chest_ready";

    /// <summary>Where the chests jump to. Without it, they stay where this object stands.</summary>
    public SceneObject? SpawnPosition;

    /// <summary>Seconds: from the first chest of a day to that of the next day, then from each opened chest to the one after it.</summary>
    public int[] allWaitTime = [86400, 60, 60];

    private long _timestamp, _lastopentime;

    /// <summary>The number of the chest that stands there or comes next, counted from 1.</summary>
    private int NextChestNum = 1;

    private TreasureChestController? chest;

    /// <summary>The items in the chest that stands there. They are the same after a restart, so that nobody can try for better ones.</summary>
    private List<string> finds = [];

    private static DailyTreasureChest? instance;

    /// <summary>Whether a chest stands there that can be opened.</summary>
    public static bool IsWaiting => instance.Alive()?.chest.Alive() is not null && !Lessons.IsFTUEActive();

    public override void Attached() => instance = this;

    /// <summary>The book's line about a waiting chest. A player without room for the contents is led there instead.</summary>
    public static IEnumerable<Deed> Deeds() => IsWaiting && instance!.chest.Alive() is { } waiting
        ? [new Deed("farm_chest", "chest-wood-closed", GameText.Of("gift_chest"), 1, 1)
        {
            Rewards = [.. waiting.Contents().Select(static find => (find.Key, find.Value))],
            Collect = waiting.HasRoom ? place => waiting.Empty(place.Position) : null,
            Lead = GoThere,
        }] : [];

    public static void GoThere() => QuestHelp.LeadTo(static () => instance.Alive()?.chest.Alive()?.Owner);

    public override void Update()
    {
        if (!WQEntityChunkManager.AllEntitiesLoaded || Lessons.IsFTUEActive() || WQGameManager.VisitMode)
            return;
        var now = WQTime.CurrentUnix();
        if (now - _timestamp < allWaitTime[0])
        {
            if (NextChestNum > 1 && chest == null && now - _lastopentime >= allWaitTime[NextChestNum - 1])
                SpawnTreasureChest(ftue: false);
            return;
        }
        // A chest that is left from yesterday becomes today's first one: the player may be looking into it.
        NextChestNum = 1;
        if (chest == null)
            SpawnTreasureChest(ftue: false);
    }

    /// <param name="ftue">Whether this is the chest of the first lessons.</param>
    public void SpawnTreasureChest(bool ftue)
    {
        var place = SpawnPosition == null ? Owner.Position : SpawnPosition.Position;
        chest = LootTableManager.Instance?.SpawnTreasureChestAt(ftue ? FTUE_TREASURE_CHEST : Loot, place, Owner.Position);
        if (chest == null)
            return;
        if (!ftue && finds.Count > 0)
            (chest.currencyIds, chest.currencyAmounts) = ([.. finds], [.. finds.Select(static item => LootTableManager.Instance!.GetAmount(Loot, item, null))]);
        finds = ftue ? [] : [.. chest.currencyIds];
        chest.WaitTime = -1f;
        chest.TreasureChestOpened += TreasureChestOpenCallback;
        NotificationManager.Instance?.RemoveLocalNotification(NotificationSubtype.Others, Reminder);
    }

    public override void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        base.RestoreFromBlobData(membersAndValues);
        if (_lastopentime == 0)
            _lastopentime = _timestamp;
        if (NextChestNum < 1 || NextChestNum > allWaitTime.Length)
            NextChestNum = 1;
        RemindOfNext();
    }

    protected override void Exchange(SavedFields fields)
    {
        _timestamp = fields.WaitEnd("timestamp", _timestamp, 0);
        _lastopentime = fields.WaitEnd("lastopentime", _lastopentime, 0);
        NextChestNum = fields.Value("NextChestNum", NextChestNum, 1);
        finds = fields.Texts("finds", finds);
    }

    private void TreasureChestOpenCallback()
    {
        NextChestNum = _timestamp == 0 ? 2 : NextChestNum % allWaitTime.Length + 1;
        _lastopentime = WQTime.CurrentUnix();
        if (NextChestNum == 2)
            _timestamp = _lastopentime;
        RemindOfNext();
        chest = null;
        finds = [];
        WQGameManager.RequestSaveUserBlob();
    }

    private void RemindOfNext()
    {
        // Tomorrow's first chest may come at night, but the player is reminded of it at the hour of today's.
        var next = NextChestNum > 1 ? _lastopentime + allWaitTime[NextChestNum - 1] : _timestamp + WQTime.DAY;
        NotificationManager.Instance?.AddLocalNotification(
            NotificationSubtype.Others, 3, Reminder, VLoc.T("App", "daily_treasure_ready") ?? "", next, NotificationAggregation.None, "");
    }
}
