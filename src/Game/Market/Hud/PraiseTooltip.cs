namespace Shopvane;

/// <summary>Tells what praise is good for, and how much more the player's market needs for its next level.</summary>
public class PraiseTooltip : ItemTooltip
{
    protected override string? DescriptionOf(ProtoData item)
    {
        var next = SuperMarketMgr.Instance.curPriseLevel + 1;
        var missing = MarketHud.isVisitMode ? "" : PraiseMarks.Missing(MarketConfManager.instance!.GetPriseDataByPriseLevel(next));
        return base.DescriptionOf(item) + (missing.Length > 0 ? "\n" + GameText.Of("praise_next", next, missing) : "");
    }
}
