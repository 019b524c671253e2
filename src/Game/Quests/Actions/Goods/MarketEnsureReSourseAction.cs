namespace Shopvane;

/// <summary>Sets the market's praise or energy outright.</summary>
public class MarketEnsureReSourseAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform() => MarketHud.SetResourcesNum(Data.param2 ?? "", GetInt(Data.param3));
}
