namespace Shopvane;

/// <summary>Brings the player to a friend's farm, and knows whom the player visits there.</summary>
public class NeighborVisitManager : Component
{
    private const float RetrySeconds = 3f;

    /// <summary>Who is visited is known from <see cref="curFriendInfo"/> alone.</summary>
    private const string AnyVisit = "0112358";

    private bool enableVisits;

    /// <summary>A visit begins (the friend's id).</summary>
    public static event Action<string>? OnVisitFriend;

    public static NeighborVisitManager? Instance { get; private set; }

    /// <summary>Whom the player visits or is about to visit.</summary>
    public static FriendInfo? curFriendInfo { get; set; }

    /// <summary>A visit has begun, and the HUD has not looked at who it is.</summary>
    public static bool isGoVisit { get; set; }

    public static bool isFriend { get; set; }

    public static int NeighborLikeCount { get; private set; }

    public static bool IsNeighborLikedByMe { get; private set; }

    public static long NeighborPlayerID => (long)(curFriendInfo?.Uid ?? 0);

    public override void Start()
    {
        Instance = this;
        WQEntityChunkManager.LoadAddedEntitiesComplete += OnWorldLoaded;
    }

    public override void OnDestroy() => WQEntityChunkManager.LoadAddedEntitiesComplete -= OnWorldLoaded;

    /// <summary>Every button that begins or ends a visit asks this first.</summary>
    public static bool VisitsAllowed() => !WQGameManager.VisitModeLoading && WQEntityChunkManager.AllEntitiesLoaded;

    public static void GotoVisitState()
    {
        if (VisitState.Instance is { } visit && WQGameStateManager.Instance is { } states && states.CurrentState != visit)
            states.PushGameState(visit);
    }

    /// <summary>Goes to the farm in the friend's blob as soon as nothing is in the way.</summary>
    public void DelayedVisit()
    {
        isGoVisit = true;
        Routines.Run(Owner, GoVisitFriend());
    }

    public static void LikePlayer() => SetLiked(true, 1);

    public static void UnlikePlayer() => SetLiked(false, -1);

    private static void SetLiked(bool isLiked, int change)
    {
        NeighborLikeCount += change;
        IsNeighborLikedByMe = isLiked;
        VisitState.SetLikeStates(isLiked);
    }

    private IEnumerator GoVisitFriend()
    {
        while (CloudTransition.Instance?.IsPlaying == true)
            yield return null;
        while (WQUIManager.Instance?.AnyOpenDialogs() == true || !VisitsAllowed())
        {
            WQUIManager.Instance?.CloseAllDialogs(false);
            yield return Wait.Seconds(RetrySeconds);
        }
        VisitFriend();
    }

    private void VisitFriend()
    {
        if (!enableVisits || WQGameManager.Instance == null || WQGameStateManager.Instance == null)
            return;
        if (!WQGameManager.VisitMode)
        {
            WQToaster.DismissAllToasters();
            WQTooltip.DismissAllTooltips();
            OnVisitFriend?.Invoke(curFriendInfo?.id ?? "unknown");
            WQGameManager.Instance.SaveUserBlob(true);
        }
        IsNeighborLikedByMe = FriendAppendBlobManager.Instance?.IsLiked(NeighborPlayerID) == true;
        NeighborLikeCount = IsNeighborLikedByMe ? 1 : 0;
        WQGameManager.VisitModeLoading = true;
        WQGameManager.ChangeVisitMode(AnyVisit);
    }

    private void OnWorldLoaded() => enableVisits = true;
}
