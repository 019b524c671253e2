namespace Shopvane;

/// <summary>The raider who runs to a friend's money tree, picks there and runs away.</summary>
public class MoneyTreeBehavior : Component
{
    /// <summary>Who runs.</summary>
    public SceneObject HeroPrefab;

    public MoneyTreeWayPointController? PathInController, PathOutController;

    public static MoneyTreeBehavior? Instance { get; private set; }

    /// <summary>While there is one.</summary>
    public SceneObject? HeroGameObject { get; private set; }

    /// <summary>He is at the tree.</summary>
    private Action? CallBack;

    /// <summary>He has gone.</summary>
    private Action<bool>? CallBack2;

    private bool StealSuccess;

    public override void Attached() => Instance = this;

    public override void Awake() => WQGameManager.VisitModeChanging += OnVisitModeChanging;

    public override void OnDestroy() => WQGameManager.VisitModeChanging -= OnVisitModeChanging;

    /// <summary>Nothing happens while one is on his way.</summary>
    public void HeroStart(bool isSuccess, Action arrived, Action<bool> left)
    {
        if (HeroGameObject != null)
            return;
        (StealSuccess, CallBack, CallBack2) = (isSuccess, arrived, left);
        HeroGameObject = Instantiate(HeroPrefab, Owner);
        RunIn();
    }

    /// <summary>Takes him away at once; nobody is told.</summary>
    public void HeroStop()
    {
        (CallBack, CallBack2) = (null, null);
        PathInController.Alive()?.StopRoutines();
        PathOutController.Alive()?.StopRoutines();
        if (HeroGameObject != null)
            Destroy(HeroGameObject);
        HeroGameObject = null;
    }

    /// <summary>The player goes home before him: what he was sent for is settled at once, and he runs no further.</summary>
    private void OnVisitModeChanging(bool isVisit)
    {
        var (arrived, left) = (CallBack, CallBack2);
        HeroStop();
        arrived?.Invoke();
        left?.Invoke(false);
    }

    public void RunIn() => PathInController.Alive()?.StartObjectPathing(HeroGameObject!, StealSuccess, true, RunInComplete);

    public void RunInComplete()
    {
        var arrived = CallBack;
        CallBack = null;
        arrived?.Invoke();
        RunOut();
    }

    public void RunOut() => PathOutController.Alive()?.StartObjectPathing(HeroGameObject!, StealSuccess, false, RunOutComplete);

    public void RunOutComplete()
    {
        var left = CallBack2;
        HeroStop();
        left?.Invoke(false);
    }
}
