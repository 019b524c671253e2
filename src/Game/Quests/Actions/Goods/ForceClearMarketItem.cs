namespace Shopvane;

/// <summary>A shelf of the market sells what is left on it, or is bigger at once.</summary>
public class ForceClearMarketItem(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform() => GameActionUtils.FindObjectByName(Data.param1 ?? "")?.Get<MarketShelf>()?.FTUEClearGoods();
}
