namespace Shopvane;

/// <summary>The HUD steps back while the player carries something or only watches. The first movement brings it back.</summary>
public class FadesAtRest : Component
{
    private const float RestSeconds = 60f, Resting = 0.4f, Carrying = 0.3f, Speed = 4f;

    public Panel[] panels = [];

    private Vector2 pointer;
    private double lastMove;

    private static bool IsCarrying =>
        ToolInteractController.Instance is { IsInteracting: true } || WQGameStateManager.Instance.Alive()?.CurrentState is MoveState;

    public override void OnEnable() => lastMove = Clock.RealTime;

    public override void Update()
    {
        if (Pointer.IsUsed || Pointer.Position != pointer || FTUEManager.IsOnRails())
            (pointer, lastMove) = (Pointer.Position, Clock.RealTime);
        var goal = IsCarrying ? Carrying : HudLook.Fades && Clock.RealTime - lastMove > RestSeconds ? Resting : 1f;
        foreach (var panel in panels)
            panel.alpha += Math.Clamp(goal - panel.alpha, -Speed * Clock.UnscaledDelta, Speed * Clock.UnscaledDelta);
    }
}
