using System.Globalization;

namespace Shopvane;

/// <summary>Brings the player to a friend's farm, and knows whom the player visits there.</summary>
public partial class NeighborVisitManager : SavedComponent
{
    private const float RetrySeconds = 3f, PatienceSeconds = 30f;

    /// <summary>Who is visited is known from <see cref="curFriendInfo"/> alone.</summary>
    private const string AnyVisit = "0112358";

    /// <summary>
    /// Visits that don't count until the player is home, perhaps only at the next start. During a visit no game is saved, so the computer
    /// remembers them.
    /// </summary>
    private const string Untold = "VisitsToTell";

    public static NeighborVisitManager? Instance { get; private set; }

    /// <summary>Whom the player visits, or has visited last. Until another farm is certain, it is the one before.</summary>
    public static FriendInfo? curFriendInfo { get; set; }

    /// <summary>A visit has begun, and the HUD has not looked at who it is.</summary>
    public static bool isGoVisit { get; set; }

    public static bool isFriend { get; set; }

    /// <summary>How many things show that a friend has helped there.</summary>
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

    /// <summary>With the player's own.</summary>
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

    /// <summary>Every button that begins or ends a visit asks this first.</summary>
    public static bool VisitsAllowed() =>
        !WQGameManager.VisitModeLoading && !HighlightAvailableExpansions.AreVisitsBlocked() && WQEntityChunkManager.AllEntitiesLoaded;

    /// <summary>A friend has brought a speed seed to something of the player's.</summary>
    /// <param name="objectId">Its <see cref="MillStage.GetId"/>.</param>
    public static void SpeedSeedReceived(long playerId, string objectId) =>
        WQEntitiesManager.Instance?.Owner.GetAllInChildren<MillStage>().Find(mill => mill.GetId() == objectId)?.FastFinishFromVisit(playerId);

    public static void GotoVisitState()
    {
        if (VisitState.Instance is { } visit && WQGameStateManager.Instance is { } states && states.CurrentState != visit)
            states.PushGameState(visit);
    }

    /// <summary>Goes to the farm in the friend's blob as soon as nothing is in the way.</summary>
    /// <param name="fields">How the server says that things stand there.</param>
    public void DelayedVisit(FriendInfo friend, OrderedMap? fields) => Routines.Run(Owner, GoVisitFriend(friend, fields));

    /// <summary>On a visit the save is a friend's.</summary>
    public override BlobSaveDictionary? GetBlobDataToSave() => WQGameManager.VisitMode ? null : base.GetBlobDataToSave();

    public override void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        if (WQGameManager.VisitMode)
            return;
        base.RestoreFromBlobData(membersAndValues);
        // After the clock was set back, seeds are never further away than from now on.
        _speedSeedTime = Math.Min(_speedSeedTime, WQTime.CurrentUnix() + cooldowntime);
    }

    protected override void Exchange(SavedFields fields)
    {
        _speedSeedTime = fields.Value("speedSeedTime", _speedSeedTime, 0L);
        DisplayedSpeedSeedIntro = fields.Value("displayedSpeedseedIntro", DisplayedSpeedSeedIntro);
        // Once only their number was kept.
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
            WQUIManager.Instance?.CloseAllDialogs(false);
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
            // What is not on the disk now would be lost on the way home.
            bool? isSaved = null;
            App.AtFrameEnd(() => isSaved = WQGameManager.Instance?.SaveUserBlob(true) == true);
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

    /// <summary>Whom the player visited straight from another friend.</summary>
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

    /// <summary>At home, or with whoever was visited before.</summary>
    private static void Stay()
    {
        isGoVisit = false;
        CloudTransition.yunDispear(0f);
        Haoyou.Tell(VLoc.T("Dialogs", "Visit_Failed") ?? "");
    }
}
