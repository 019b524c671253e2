namespace Shopvane;

/// <summary>The first customer walks in.</summary>
public class MarketIntroduceBuyerAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform() => SuperMarket.Instance.Alive()?.IntroduceBuyer();
}
