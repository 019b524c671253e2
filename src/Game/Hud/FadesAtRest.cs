namespace Shopvane;

/// <summary>The HUD grows pale while the player carries something, and leaves who only watches. The first movement brings it back.</summary>
public class FadesAtRest : Component
{
    private const float RestSeconds = 60f, Carrying = 0.3f, Speed = 4f;

    /// <summary>Nobody sees it, but whoever clicks where a button was has clicked it.</summary>
    private const float Hidden = 0.002f;

    public Panel[] panels = [];

    private Vector2 pointer;
    private double lastMove;

    private static bool IsCarrying =>
        ToolInteractController.Instance is { IsInteracting: true } || WQGameStateManager.Instance.Alive()?.CurrentState is MoveState;

    public override void OnEnable() => lastMove = Clock.RealTime;

    public override void Update()
    {
        if (Pointer.IsUsed || Pointer.Position != pointer || Lessons.IsOnRails())
            (pointer, lastMove) = (Pointer.Position, Clock.RealTime);
        var goal = IsCarrying ? Carrying : HudLook.Fades && Clock.RealTime - lastMove > RestSeconds ? Hidden : 1f;
        foreach (var panel in panels)
            panel.alpha += Math.Clamp(goal - panel.alpha, -Speed * Clock.UnscaledDelta, Speed * Clock.UnscaledDelta);
    }
}
