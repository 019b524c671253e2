namespace Shopvane;

/// <summary>The market moves until something is in the middle, and may stay with it and come nearer.</summary>
public class MarketSpringAction(WQProtoAction data) : InstantAction(data)
{
    private const float SameZoom = -1f;

    protected override void Perform()
    {
        var market = SuperMarket.Instance.Alive();
        MarketSpringBg.Get(market?.Bg)?.DoAction(Data.param1 ?? "", GetFloat(Data.param2), GetBool(Data.param3));
        if (GetFloat(Data.param4, SameZoom) is var zoom && zoom != SameZoom)
            market?.setZoom(zoom);
    }
}
