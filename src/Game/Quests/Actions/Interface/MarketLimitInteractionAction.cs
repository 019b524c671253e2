namespace Shopvane;

/// <summary><see cref="LimitInteractionAction"/> in the market, where the time limit begins with the step itself.</summary>
public class MarketLimitInteractionAction(WQProtoAction data) : LimitInteractionAction(data)
{
    public override void Start()
    {
        startAge = Sequence.Age;
        base.Start();
    }
}
