namespace Shopvane;

/// <summary>The player is on a friend's farm. Nothing is saved until the way home.</summary>
public class VisitState : WQGameState
{
    private IDisposable? blobSavePauseHandle;

    public static VisitState? Instance { get; private set; }

    private static VisitCard? Card => WQUIManager.Instance?.CurrentHud.Alive()?.Get<VisitCard>();

    public override void Attached() => Instance = this;

    public override void OnDestroy() => LetSave();

    /// <summary>Takes the player home before the game closes, so that what was picked is saved.</summary>
    public override void OnApplicationQuit()
    {
        if (!WQGameManager.VisitMode)
            return;
        LetSave();
        WQGameManager.ChangeVisitMode(null);
    }

    /// <summary>The friend's farm is a world of its own, with its own controller for touches.</summary>
    public override bool HandleGesture(WQGestureEvent gesture) => EntityTouchController.Instance?.HandleGesture(gesture) == true;

    public override void OnEnterState()
    {
        // The player may have left for the market or a lesson, and have been home since.
        if (!WQGameManager.VisitMode)
        {
            WQGameStateManager.Instance?.PopGameState(this);
            return;
        }
        base.OnEnterState();
        blobSavePauseHandle ??= WQGameManager.GetBlobSavePauseHandle();
        WQGameManager.VisitModeChanged += OnVisitModeChanged;
        HUDTween.RaiseTween(HUDTweenType.disperse);
        // A small farm may have loaded before this state begins.
        if (!WQGameManager.VisitModeLoading)
            OnVisitModeChanged(true);
    }

    public override void OnExitState()
    {
        WQGameManager.VisitModeChanged -= OnVisitModeChanged;
        LetSave();
        if (WQGameManager.VisitMode)
            WQGameManager.ChangeVisitMode(null);
        base.OnExitState();
    }

    public static void ShowLikes() => Card?.ShowLikes(NeighborVisitManager.NeighborLikeCount, NeighborVisitManager.IsNeighborLikedByMe);

    private void LetSave()
    {
        blobSavePauseHandle?.Dispose();
        blobSavePauseHandle = null;
    }

    private static void OnVisitModeChanged(bool visitMode)
    {
        if (!visitMode)
            return;
        if (NeighborVisitManager.curFriendInfo is { } friend)
        {
            Card?.Show(friend);
            // A stranger may have been met where nobody tells who likes their farm.
            if (!Haoyou.friendInfoDic.ContainsKey(friend.id))
                RankedPlayers.Find(friend.Uid, ShowLikes);
        }
        ShowLikes();
    }

    private static void ShowLikes(FriendInfo known)
    {
        if (NeighborVisitManager.curFriendInfo is not { } friend || friend.id != known.id)
            return;
        NeighborVisitManager.curFriendInfo = friend with { likes = known.likes };
        ShowLikes();
    }
}
