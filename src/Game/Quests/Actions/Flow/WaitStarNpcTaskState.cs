namespace Shopvane;

/// <summary>Until the first star of the list is as far as that. -1 waits until its visit is not over yet, -2 until it drives away.</summary>
public class WaitStarNpcTaskState(WQProtoAction data) : WQProtoActionController(data)
{
    private const int NotOver = -1, DrivesAway = -2;

    private readonly int state = GetInt(data.param1);

    public override void Update()
    {
        base.Update();
        _isComplete |= MarketStarNpcManager.Instance.Alive()?.getTaskList().taskList is not [var first, ..]
            || (int)first.TaskState == state
            || state == NotOver && first.TaskState < StarNpcTaskState.Done
            || state == DrivesAway && MarketStarNpcBuyer.instance.Alive()?.cur_State is null or StarBuyerOut;
    }
}
