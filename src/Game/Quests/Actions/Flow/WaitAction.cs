namespace Shopvane;

/// <summary>Lets the player read or look. Who has read what somebody says goes on with a tap.</summary>
public class WaitAction(WQProtoAction data) : WQProtoActionController(data)
{
    /// <summary>A tap before that was meant for something else.</summary>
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
