namespace Shopvane;

/// <summary>Moves the market until something is in the middle. The view may then follow it, and zoom.</summary>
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
