namespace Shopvane;

/// <summary>Ordinary play on the farm.</summary>
public class PlayState : WQGameState
{
    public static PlayState? Instance { get; private set; }

    public override void Awake() => Instance = this;

    /// <summary>Gestures go first to those who watch or close something, then to the world.</summary>
    public override void Setup()
    {
        AddListener(WQSpecialEventManager.Instance);
        AddListener(PlayStateTapGestureHandler.Instance);
        AddListener(PickWindowManager.Instance);
        AddListener(ToolInteractController.Instance);
        AddListener(EntityTouchController.Instance);
        AddListener(WaterInteractionController.Instance);
        AddListener(LandExpansionManager.Instance);
    }

    public override void OnEnterState()
    {
        WQEngineNotifications.RaisePlayState(true);
        base.OnEnterState();
    }

    public override void OnExitState() => WQEngineNotifications.RaisePlayState(false);
}
