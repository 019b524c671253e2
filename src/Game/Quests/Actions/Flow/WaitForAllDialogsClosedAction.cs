namespace Shopvane;

/// <summary>Until nothing stands before the place, and nothing waits for its turn. What the farm teaches also waits until the player is there.</summary>
public class WaitForAllDialogsClosedAction(WQProtoAction data) : WQProtoActionController(data)
{
    /// <summary>The farm's lessons; those of the shop are called otherwise.</summary>
    private bool NeedsFarm => Sequence.questID?.StartsWith("FTUE_", StringComparison.Ordinal) == true;

    public override void Start()
    {
        _hasStarted = true;
        Update();
    }

    public override void Update() => _isComplete =
        WQUIManager.Instance?.AnyOpenDialogs() != true
        && DialogManager.Instance.Alive()?.AnyQueuedDialogs() != true
        && (!NeedsFarm || HUD.Instance.Alive()?.Owner.ActiveInHierarchy == true && CloudTransition.Instance?.IsPlaying != true);
}
