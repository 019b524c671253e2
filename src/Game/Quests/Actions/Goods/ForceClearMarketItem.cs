namespace Shopvane;

/// <summary>Sells all that is left on a shelf at once, or finishes the shelf's upgrade.</summary>
public class ForceClearMarketItem(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform() => GameActionUtils.FindObjectByName(Data.param1 ?? "")?.Get<MarketShelf>()?.FTUEClearGoods();
}
