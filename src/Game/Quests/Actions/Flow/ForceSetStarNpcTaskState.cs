namespace Shopvane;

/// <summary>Holds back the first star in the list (0), lets the countdown to the visit go on (1), or ends it at once (2).</summary>
public class ForceSetStarNpcTaskState(WQProtoAction data) : InstantAction(data)
{
    private const int Hold = 0, Call = 2;

    protected override void Perform()
    {
        var state = GetInt(Data.param1);
        if (state > Call || MarketStarNpcManager.Instance.Alive()?.getTaskList().taskList is not [var first, ..])
            return;
        first.pause = state == Hold;
        if (state == Call)
            first.leftSeconds = 1f;
    }
}
