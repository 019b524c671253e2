namespace Shopvane;

/// <summary>
/// Has the player draw the tool over a field, or the coin over a plot, with everything else locked.
/// Two fields are asked for one after the other. A player who lets go too early is asked again.
/// </summary>
public class ForceUseToolAction(WQProtoAction data) : WQProtoActionController(data)
{
    private readonly Queue<string> targets = new(new[] { data.param1, data.param2 }.Where(static name => !string.IsNullOrEmpty(name))!);

    private bool isAsked;

    public override void Start() => _hasStarted = true;

    public override void Update()
    {
        if (isAsked)
            return;
        if (!targets.TryPeek(out var name))
        {
            ForceComplete();
            return;
        }
        if (LandExpansionManager.Instance.Alive() is { } land && land.GetLandExpansion(LandExpansionManager.getProtoLandId(name)) is { } plot)
        {
            isAsked = land.OnTapWorld(plot);
            Ask(GloomVacuumController.Instance.Alive()?.ToolUIPrefab.Name);
            if (GloomVacuumController.Instance.Alive() is { } coin)
                coin.EndInteractionCallback = OnEnd;
        }
        else if (GameActionUtils.FindInWorld(name) is { } field && ToolInteractController.Instance.Alive() is { } tools)
        {
            isAsked = EntityTouchController.Instance.Alive()?.HandleGestureOnObject(new WQTapEvent(null), field) == true && tools.toolUIElement != null;
            if (!isAsked)
                return;
            Ask(tools.toolUIElement!.Name);
            tools.EndInteractionCallback += OnEnd;
        }
    }

    public override void ForceComplete()
    {
        base.ForceComplete();
        if (ToolInteractController.Instance.Alive() is { } tools)
            tools.EndInteractionCallback -= OnEnd;
        ForcedQuestFlowState.ActionSatisfied();
    }

    private static void Ask(string? tool)
    {
        ForcedQuestFlowState.activateState();
        ForcedQuestFlowState.forcePhase("drag", tool, 0);
    }

    private void OnEnd(bool isDone)
    {
        if (ToolInteractController.Instance.Alive() is { } tools)
            tools.EndInteractionCallback -= OnEnd;
        isAsked = false;
        if (isDone)
            targets.TryDequeue(out _);
    }
}
