namespace Shopvane;

/// <summary>A state in which the player moves a thing in the world.</summary>
public abstract class MoveState : WQGameState
{
    /// <summary>The buttons that stand over the thing.</summary>
    public SceneObject? MoveOnly_PlacementHUDPrefab;

    public override void OnEnterState()
    {
        base.OnEnterState();
        BouncyArrow.RemoveArrow();
        if (MoveOnly_PlacementHUDPrefab != null && EntityPlacementController.Instance is { } placement)
            placement.MoveOnly_PlacementHUDPrefab = MoveOnly_PlacementHUDPrefab;
    }

    public override void OnExitState() => EntityPlacementController.Instance?.DeselectEntity();
}
