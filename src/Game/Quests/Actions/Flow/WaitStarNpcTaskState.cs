namespace Shopvane;

/// <summary>
/// Waits until the first star in the list has reached a <see cref="StarNpcTaskState"/>. -1 waits for a visit that isn't over, -2 until the star drives away.
/// </summary>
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
