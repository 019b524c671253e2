namespace Shopvane;

/// <summary>What the farm knows of alliances: from which level there are any, and when the player's helping hands are free again.</summary>
public class AllianceManager : Component, IUserBlobCallbacks2
{
    private const string FlowFlag = "AllianceFlowState", Hands = "eat";

    private static readonly PerRun<long[]> hands = new(static () => []);

    public static event Action<AllianceFlowState>? AllianceFlowStateChange;

    /// <summary>One for each hand, in Unix seconds.</summary>
    public static long[] EdictAvailableTimes => hands.Value;

    public static int AllianceEligibilityLevel => WQProtoDatabase.GetSetting("AllianceEligibilityLevel");

    public static int EmbassyRebuildCost => WQProtoDatabase.GetSetting("EmbassyRebuildCost");

    public static int KnightVisitDurationSeconds => WQProtoDatabase.GetSetting("KnightVisitDuration");

    public static int AllianceEdictCooldownSeconds => QXUtil.GetOrDefault(WQVRuntime.Current, "HelpingHandsCooldownSeconds", 7200);

    public static bool IsUnlocked => WQLevelManager.CurLevel >= AllianceEligibilityLevel;

    /// <summary>Nobody has founded one yet.</summary>
    public static bool InAlliance => false;

    public static AllianceFlowState CurrentAllianceFlowState
    {
        get => (AllianceFlowState)InventoryHelper.GetFlag(FlowFlag);
        set
        {
            if (value == CurrentAllianceFlowState)
                return;
            InventoryHelper.SetFlag(FlowFlag, (int)value);
            AllianceFlowStateChange?.Invoke(value);
        }
    }

    public override void Awake() => hands.Value = new long[WQProtoDatabase.GetSetting("AllianceMaxEdicts")];

    public BlobSaveDictionary GetBlobDataToSave() => new() { { Hands, new BlobSaveList(EdictAvailableTimes.GetEnumerator()) } };

    /// <summary>Who sets the clock back waits no longer than for all hands together.</summary>
    public void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        var latest = WQTime.CurrentUnix() + (long)AllianceEdictCooldownSeconds * EdictAvailableTimes.Length;
        foreach (var (i, time) in (QXUtil.GetList<long>(membersAndValues, Hands) ?? []).Take(EdictAvailableTimes.Length).Index())
            EdictAvailableTimes[i] = Math.Min(time, latest);
    }
}
