namespace Shopvane;

/// <summary>The same in the market, where the time begins with the step itself.</summary>
public class MarketLimitInteractionAction(WQProtoAction data) : LimitInteractionAction(data)
{
    public override void Start()
    {
        startTime = Clock.Time;
        base.Start();
    }
}
