namespace Shopvane;

/// <summary>A state in which the player moves a thing in the world.</summary>
public abstract class MoveState : WQGameState
{
    /// <summary>The buttons over the thing, without and with one that sells it.</summary>
    public SceneObject? MoveOnly_PlacementHUDPrefab, MoveSell_PlacementHUDPrefab;

    public override void OnEnterState()
    {
        base.OnEnterState();
        BouncyArrow.RemoveArrow();
        if (EntityPlacementController.Instance is not { } placement)
            return;
        if (MoveOnly_PlacementHUDPrefab != null)
            placement.MoveOnly_PlacementHUDPrefab = MoveOnly_PlacementHUDPrefab;
        if (MoveSell_PlacementHUDPrefab != null)
            placement.MoveSell_PlacementHUDPrefab = MoveSell_PlacementHUDPrefab;
    }

    public override void OnExitState() => EntityPlacementController.Instance?.DeselectEntity();
}
