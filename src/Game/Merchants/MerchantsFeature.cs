namespace Shopvane;

/// <summary>What those who buy from the farm add.</summary>
public sealed class MerchantsFeature : Feature
{
    public override IEnumerable<HudEntry> HudEntries =>
        [new(HudGroup.Places, 1, "Orders", "order-board", "ui_Orders") { Place = HudPlace.Farm, Level = 4, Opens = static () => OpenOrderboard.instance!.OnOpen(), Row = "hud/rows/orders" }];
}
