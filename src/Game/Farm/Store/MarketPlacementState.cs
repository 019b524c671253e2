namespace Shopvane;

/// <summary>The state in which a thing from the build store looks for its place. Leaving the state gives the thing back.</summary>
public class MarketPlacementState : MoveState
{
    public static event Action? ExitState;

    public static MarketPlacementState? Instance { get; private set; }

    public override void Awake() => Instance = this;

    public override void Setup()
    {
        AddListener(EntityPlacementController.Instance);
        AddListener(WQRtsCameraController.Instance);
    }

    public override void OnExitState()
    {
        base.OnExitState();
        ExitState?.Invoke();
    }
}
