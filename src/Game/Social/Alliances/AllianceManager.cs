namespace Shopvane;

/// <summary>The rules for all alliances, and when the player's helping hands are free again.</summary>
public partial class AllianceManager : Component, IUserBlobCallbacks2
{
    private const string FlowFlag = "AllianceFlowState", Hands = "eat", Donations = "kdh";

    private static readonly PerGame<long[]> hands = new(static () => []);
    private static readonly PerRun<HashSet<string>> knocked = new(static () => []);

    public static event Action<AllianceFlowState>? AllianceFlowStateChange;

    /// <summary>Raised when the player has cleared a guest's room in the inn.</summary>
    public static event Action? AllianceClearHero;

    /// <summary>Raised with the alliance's id when the player has joined or founded it, and again at every start.</summary>
    public static event Action<string>? AllianceJoin;

    /// <summary>Raised when the player has asked the others for a knight.</summary>
    public static event Action? AllianceRequestHero;

    /// <summary>When each helping hand is free again, in Unix seconds.</summary>
    public static long[] EdictAvailableTimes => hands.Value.Length > 0 ? hands.Value : hands.Value = new long[WQProtoDatabase.GetSetting("AllianceMaxEdicts")];

    /// <summary>The ids of alliances that have yet to answer whether the player may join.</summary>
    public static HashSet<string> Knocked => knocked.Value;

    public static int AllianceEligibilityLevel => WQProtoDatabase.GetSetting("AllianceEligibilityLevel");

    public static int KnightVisitDurationSeconds => WQProtoDatabase.GetSetting("KnightVisitDuration");

    public static int AllianceEdictCooldownSeconds => QXUtil.GetOrDefault(WQVRuntime.Current, "HelpingHandsCooldownSeconds", 7200);

    public static bool IsUnlocked => WQLevelManager.CurLevel >= AllianceEligibilityLevel;

    public static int MaximumMembersPerAlliance => WQProtoDatabase.GetSetting("MaximumMembersPerAlliance");

    public static int AllianceCreationCost => WQProtoDatabase.GetSetting("AllianceCreationCost");

    /// <summary>How many stars an alliance needs for gold; the next two are for silver and bronze.</summary>
    public static int AllianceTier1Threshold => WQProtoDatabase.GetSetting("AllianceTier1Threshold");

    public static int AllianceTier2Threshold => WQProtoDatabase.GetSetting("AllianceTier2Threshold");

    public static int AllianceTier3Threshold => WQProtoDatabase.GetSetting("AllianceTier3Threshold");

    public static bool InAlliance => CurrentAlliance is not null;

    public static bool HasRebuiltEmbassy => CurrentAllianceFlowState != AllianceFlowState.NotStarted;

    public static AllianceLaunchStatus LaunchStatus => AllianceLaunchStatus.FeatureComplete;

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

    /// <summary>How many helping hands can be sent now.</summary>
    public static int FreeHands => EdictAvailableTimes.Count(static time => WQTime.SecondsUntil(time) <= 0f);

    public static int AllHands => EdictAvailableTimes.Length;

    /// <summary>Seconds until the next helping hand is back; 0 when none is away.</summary>
    public static int NextHandIn => (int)EdictAvailableTimes
        .Select(static time => WQTime.SecondsUntil(time))
        .Where(static left => left > 0f)
        .DefaultIfEmpty(0f)
        .Min();

    public static void RaiseAllianceJoin(string allianceId) => AllianceJoin?.Invoke(allianceId);

    public static void RaiseAllianceRequestHero() => AllianceRequestHero?.Invoke();

    public static void RaiseAllianceClearHero() => AllianceClearHero?.Invoke();

    /// <summary>Sends a helping hand away. It comes back after all others.</summary>
    public static void UseHand()
    {
        var free = Array.FindIndex(EdictAvailableTimes, static time => WQTime.SecondsUntil(time) <= 0f);
        if (free < 0)
            return;
        var longest = (long)EdictAvailableTimes.Max(static time => MathF.Max(0f, WQTime.SecondsUntil(time)));
        EdictAvailableTimes[free] = WQTime.CurrentUnix() + longest + AllianceEdictCooldownSeconds;
        WQGameManager.RequestSaveUserBlob();
    }

    public BlobSaveDictionary GetBlobDataToSave() => new()
    {
        { Donations, new BlobSaveList(KnightsDonatedHistory.GetEnumerator()) },
        { Hands, new BlobSaveList(EdictAvailableTimes.GetEnumerator()) },
    };

    /// <summary>No hand stays away for longer than all of them together would, even if the clock was set back.</summary>
    public void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        KnightsDonatedHistory.Clear();
        KnightsDonatedHistory.AddRange(QXUtil.GetList<long>(membersAndValues, Donations) ?? []);
        var latest = WQTime.CurrentUnix() + (long)AllianceEdictCooldownSeconds * EdictAvailableTimes.Length;
        foreach (var (i, time) in (QXUtil.GetList<long>(membersAndValues, Hands) ?? []).Take(EdictAvailableTimes.Length).Index())
            EdictAvailableTimes[i] = Math.Min(time, latest);
    }
}
