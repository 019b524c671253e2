namespace Shopvane;

/// <summary>
/// Makes the HUD pale while the player carries something, and hides it from a player who only watches, unless the guide points at one of its buttons.
/// The first movement brings it back.
/// </summary>
public class FadesAtRest : Component
{
    private const float RestSeconds = 60f, Carrying = 0.3f, Speed = 4f;

    /// <summary>Too faint to be seen, but a click where a button was still reaches it.</summary>
    private const float Hidden = 0.002f;

    public Panel[] panels = [];

    private Vector2 pointer;
    private double lastMove;

    /// <summary>Whether the player holds a tool or a building. The buttons are faint meanwhile, and nobody reads them.</summary>
    public static bool IsCarrying =>
        ToolInteractController.Instance is { IsInteracting: true } || WQGameStateManager.Instance.Alive()?.CurrentState is MoveState;

    private static bool IsPointedAt => BouncyArrow.Target is { } target && WQTouchManager.IsOnInterface(target);

    public override void OnEnable() => lastMove = Clock.RealTime;

    public override void Update()
    {
        if (Pointer.IsUsed || Pointer.Position != pointer || Lessons.IsOnRails() || IsPointedAt)
            (pointer, lastMove) = (Pointer.Position, Clock.RealTime);
        var goal = IsCarrying ? Carrying : HudLook.Fades && Clock.RealTime - lastMove > RestSeconds ? Hidden : 1f;
        foreach (var panel in panels)
            panel.alpha += Math.Clamp(goal - panel.alpha, -Speed * Clock.UnscaledDelta, Speed * Clock.UnscaledDelta);
    }
}
