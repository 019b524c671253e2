using System.Globalization;

namespace Shopvane;

/// <summary>Brings the player to a friend's farm, and knows whom the player visits there.</summary>
public partial class NeighborVisitManager : SavedComponent
{
    private const float RetrySeconds = 3f, PatienceSeconds = 30f;

    /// <summary>Stands for any visit: <see cref="curFriendInfo"/> alone tells who is visited.</summary>
    private const string AnyVisit = "0112358";

    /// <summary>
    /// The preference with visits that began on another friend's farm. No game is saved on a visit, so they only count once the player is home, perhaps at the
    /// next start.
    /// </summary>
    private const string Untold = "VisitsToTell";

    public static NeighborVisitManager? Instance { get; private set; }

    /// <summary>The friend whom the player visits, or has visited last. It only changes once it is certain that the next farm opens.</summary>
    public static FriendInfo? curFriendInfo { get; set; }

    /// <summary>Whether a visit has begun that the HUD hasn't noticed yet.</summary>
    public static bool isGoVisit { get; set; }

    /// <summary>Whether the visited player is a friend, perhaps only since the visit has begun.</summary>
    public static bool isFriend => curFriendInfo is { } host && (host.IsBuiltIn || Haoyou.friendInfoDic.ContainsKey(host.id));

    /// <summary>How many things on the farm show the face of a friend who has helped.</summary>
    public static int CurrentFriendshipFertilizerCount { get; set; }

    public static int MaxFriendshipFertilizerToShow => WQProtoDatabase.GetSetting("FertilizerReceiveCap");

    public static bool IsNeighborLikedByMe
    {
        get => SocialManager.Instance?.IsLiked(NeighborPlayerID) == true;
        set
        {
            if (value)
                FriendAppendBlobManager.LikePlayer(NeighborPlayerID);
            else
                FriendAppendBlobManager.UnlikePlayer(NeighborPlayerID);
            VisitState.ShowLikes();
        }
    }

    /// <summary>How many players like the farm, this one included.</summary>
    public static int NeighborLikeCount => (curFriendInfo?.likes ?? 0) + (IsNeighborLikedByMe ? 1 : 0);

    private static long NeighborPlayerID => (long)(curFriendInfo?.Uid ?? 0);

    public override void Attached() => Instance = this;

    public override void Awake()
    {
        base.Awake();
        WQEntityChunkManager.LoadAddedEntitiesComplete += OnWorldLoaded;
        WQGameManager.VisitModeChanged += OnVisitModeChanged;
    }

    public override void Start() => cooldowntime = QXUtil.GetOrDefault(WQVRuntime.Current, "SpeedSeedVisitCooldown", cooldowntime);

    public override void OnDestroy()
    {
        WQEntityChunkManager.LoadAddedEntitiesComplete -= OnWorldLoaded;
        WQGameManager.VisitModeChanged -= OnVisitModeChanged;
    }

    /// <summary>Whether a visit can begin or end now. Every button for that asks this first.</summary>
    public static bool VisitsAllowed() =>
        !WQGameManager.VisitModeLoading && !HighlightAvailableExpansions.AreVisitsBlocked() && WQEntityChunkManager.AllEntitiesLoaded;

    /// <summary>Called when a friend has used a speed seed on something of the player's.</summary>
    /// <param name="objectId">The <see cref="MillStage.GetId"/> of that thing.</param>
    public static void SpeedSeedReceived(long playerId, string objectId) =>
        WQEntitiesManager.Instance?.Owner.GetAllInChildren<MillStage>().Find(mill => mill.GetId() == objectId)?.FastFinishFromVisit(playerId);

    public static void GotoVisitState()
    {
        if (VisitState.Instance is { } visit && WQGameStateManager.Instance is { } states && states.CurrentState != visit)
            states.PushGameState(visit);
    }

    /// <summary>Goes to the farm in the friend's blob as soon as nothing is in the way.</summary>
    /// <param name="fields">The state of the fields there, as the server tells it.</param>
    public void DelayedVisit(FriendInfo friend, OrderedMap? fields) => Routines.Run(Owner, GoVisitFriend(friend, fields));

    /// <summary>On a visit, the values here belong to a friend's game and must not be saved.</summary>
    public override BlobSaveDictionary? GetBlobDataToSave() => WQGameManager.VisitMode ? null : base.GetBlobDataToSave();

    public override void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        base.RestoreFromBlobData(membersAndValues);
        // After the clock was set back, the wait for new seeds is still no longer than a full one.
        _speedSeedTime = Math.Min(_speedSeedTime, WQTime.CurrentUnix() + cooldowntime);
    }

    protected override void Exchange(SavedFields fields)
    {
        _speedSeedTime = fields.Value("speedSeedTime", _speedSeedTime, 0L);
        DisplayedSpeedSeedIntro = fields.Value("displayedSpeedseedIntro", DisplayedSpeedSeedIntro);
        // Older versions only kept how many seeds there were.
        var count = fields.Value("usedSpeedSeed", _spentSeeds.Count);
        _spentSeeds = fields.Numbers("spentSeeds", fields.IsReading ? [.. Enumerable.Range(1, Math.Max(0, count))] : _spentSeeds);
    }

    private static IEnumerator GoVisitFriend(FriendInfo friend, OrderedMap? fields)
    {
        var latest = Clock.RealTime + PatienceSeconds;
        while (CloudTransition.Instance?.IsPlaying == true)
            yield return null;
        while (WQUIManager.Instance?.AnyOpenDialogs() == true || !VisitsAllowed())
        {
            if (Clock.RealTime >= latest)
            {
                Stay();
                yield break;
            }
            WQUIManager.Instance?.CloseAllDialogs(immediately: false);
            yield return Wait.Seconds(RetrySeconds);
        }
        if (WQGameManager.VisitMode)
        {
            Prefs.SetString(Untold, $"{Prefs.GetString(Untold)} {friend.Uid}");
            Prefs.Save();
        }
        else
        {
            WQToaster.DismissAllToasters();
            WQTooltip.DismissAllTooltips();
            WQEngineNotifications.RaiseDeed(DeedKind.FriendVisited, which: (long)friend.Uid);
            // What isn't on the disk now would be lost on the way home.
            bool? isSaved = null;
            WQGameManager.Instance!.EnsureSaved(done => isSaved = done);
            while (isSaved is null)
                yield return null;
            if (isSaved == false)
            {
                Stay();
                yield break;
            }
        }
        (curFriendInfo, isGoVisit) = (friend, true);
        SocialNet.friendEntityDic.Clear();
        foreach (var (key, state) in fields ?? [])
            SocialNet.friendEntityDic[key] = $"{state}";
        WQGameManager.VisitModeLoading = true;
        WQGameManager.ChangeVisitMode(AnyVisit);
    }

    /// <summary>Counts the visits that began on another friend's farm, once the player is home.</summary>
    private static IEnumerator TellAtHome()
    {
        while (!WQStartupManager.Finished || WQGameManager.VisitModeLoading)
            yield return null;
        if (WQGameManager.VisitMode)
            yield break;
        foreach (var friend in Prefs.GetString(Untold).Split(' ', StringSplitOptions.RemoveEmptyEntries))
            WQEngineNotifications.RaiseDeed(DeedKind.FriendVisited, which: long.Parse(friend, CultureInfo.InvariantCulture));
        Prefs.DeleteKey(Untold);
    }

    /// <summary>Gives up the visit. The player stays at home, or on the farm that was visited before.</summary>
    private static void Stay()
    {
        isGoVisit = false;
        CloudTransition.yunDispear(0f);
        Haoyou.Tell(VLoc.T("Dialogs", "Visit_Failed") ?? "");
    }
}
