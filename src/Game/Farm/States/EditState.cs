namespace Shopvane;

/// <summary>The state in which a thing of the farm is picked up and moved. Gestures that aren't meant for it move the camera.</summary>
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
