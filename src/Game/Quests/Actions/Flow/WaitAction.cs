namespace Shopvane;

/// <summary>Gives the player time to read or look. While somebody speaks, a tap ends the wait.</summary>
public class WaitAction(WQProtoAction data) : WQProtoActionController(data)
{
    /// <summary>An earlier tap doesn't count: it was meant for something else.</summary>
    private const float LeastSeconds = 0.7f;

    private readonly float secondsToWait = GetFloat(data.param1);
    private float _accumulatedTime;

    public override void Update()
    {
        _accumulatedTime += Clock.Delta;
        var isRead = false;
        if (_accumulatedTime >= LeastSeconds)
        {
            FTUENotifDialog.OfferNext(true);
            isRead = FTUENotifDialog.IsShown && Pointer.WentDown;
        }
        _isComplete = isRead || _accumulatedTime >= secondsToWait;
    }
}
