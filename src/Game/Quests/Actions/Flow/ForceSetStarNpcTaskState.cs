namespace Shopvane;

/// <summary>Holds the first star of the list (0), lets it go on (1), or calls it at once (2).</summary>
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
