namespace Shopvane;

/// <summary>A thing of the farm is picked up and moved. What isn't meant for it moves the camera.</summary>
public class EditState : MoveState
{
    public static EditState? Instance { get; private set; }

    public override void Awake() => Instance = this;

    public override void Setup()
    {
        AddListener(WQSpecialEventManager.Instance);
        AddListener(PickWindowManager.Instance);
        AddListener(EntityPlacementController.Instance);
        AddListener(WQRtsCameraController.Instance);
    }

    public override void OnEnterState()
    {
        base.OnEnterState();
        WQToaster.DismissAllToasters();
        ToolInteractController.Instance?.EndInteractionMode();
    }
}
