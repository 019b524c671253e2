namespace Shopvane;

/// <summary>The raider who runs to a friend's money tree, picks there and runs away.</summary>
public class MoneyTreeBehavior : Component
{
    /// <summary>The figure of the raider.</summary>
    public SceneObject HeroPrefab;

    public MoneyTreeWayPointController? PathInController, PathOutController;

    /// <summary>Called when the raider has reached the tree.</summary>
    private Action? CallBack;

    /// <summary>Called when the raider has gone.</summary>
    private Action<bool>? CallBack2;

    private bool StealSuccess;

    public static MoneyTreeBehavior? Instance { get; private set; }

    /// <summary>The raider, while there is one.</summary>
    public SceneObject? HeroGameObject { get; private set; }

    public override void Attached() => Instance = this;

    public override void Awake() => WQGameManager.VisitModeChanging += OnVisitModeChanging;

    public override void OnDestroy() => WQGameManager.VisitModeChanging -= OnVisitModeChanging;

    /// <summary>Sends a raider to the tree. Does nothing while there is one.</summary>
    public void HeroStart(bool isSuccess, Action arrived, Action<bool> left)
    {
        if (HeroGameObject != null)
            return;
        (StealSuccess, CallBack, CallBack2) = (isSuccess, arrived, left);
        HeroGameObject = Instantiate(HeroPrefab, Owner);
        RunIn();
    }

    /// <summary>Removes the raider at once, without calling anybody back.</summary>
    public void HeroStop()
    {
        (CallBack, CallBack2) = (null, null);
        PathInController.Alive()?.StopRoutines();
        PathOutController.Alive()?.StopRoutines();
        if (HeroGameObject != null)
            Destroy(HeroGameObject);
        HeroGameObject = null;
    }

    public void RunIn() => PathInController.Alive()?.StartObjectPathing(HeroGameObject!, StealSuccess, isWayIn: true, RunInComplete);

    public void RunInComplete()
    {
        var arrived = CallBack;
        CallBack = null;
        arrived?.Invoke();
        RunOut();
    }

    public void RunOut() => PathOutController.Alive()?.StartObjectPathing(HeroGameObject!, StealSuccess, isWayIn: false, RunOutComplete);

    public void RunOutComplete()
    {
        var left = CallBack2;
        HeroStop();
        left?.Invoke(false);
    }

    /// <summary>Settles the raid at once when the player leaves the farm before the raider does.</summary>
    private void OnVisitModeChanging(bool isVisit)
    {
        var (arrived, left) = (CallBack, CallBack2);
        HeroStop();
        // No coin can fly any more while the game closes. What the raid has won is promised, and comes at the next start.
        if (App.QuitRequested)
            return;
        arrived?.Invoke();
        left?.Invoke(false);
    }
}
