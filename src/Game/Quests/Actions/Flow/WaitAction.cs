namespace Shopvane;

/// <summary>Lets the player read or look.</summary>
public class WaitAction(WQProtoAction data) : WQProtoActionController(data)
{
    private readonly float secondsToWait = GetFloat(data.param1);
    private float _accumulatedTime;

    public override void Update()
    {
        _accumulatedTime += Clock.Delta;
        _isComplete = _accumulatedTime >= secondsToWait;
    }
}
