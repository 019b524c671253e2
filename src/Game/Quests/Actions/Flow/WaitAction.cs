namespace Shopvane;

/// <summary>Gives the player time to read or look. While somebody speaks, the wait ends when the player goes on, or leaves for another place.</summary>
public class WaitAction(WQProtoAction data) : WQProtoActionController(data)
{
    /// <summary>An earlier tap doesn't count: it was meant for something else.</summary>
    private const float LeastSeconds = 0.7f;

    private readonly float secondsToWait = GetFloat(data.param1);
    private float _accumulatedTime;

    public override void Start()
    {
        _hasStarted = true;
        _accumulatedTime = ConditionHolds ? 0f : secondsToWait;
    }

    public override void Update()
    {
        _accumulatedTime += Clock.Delta;
        var isRead = false;
        if (_accumulatedTime >= LeastSeconds)
        {
            FTUENotifDialog.OfferNext(true);
            isRead = FTUENotifDialog.IsShown && (Pointer.WentDown || FTUENotifDialog.IsRead || CloudTransition.flag);
        }
        _isComplete = isRead || _accumulatedTime >= secondsToWait;
    }
}
