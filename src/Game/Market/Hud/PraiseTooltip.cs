namespace Shopvane;

/// <summary>Tells what praise is good for, where it comes from, and how much more the player's market needs for its next level.</summary>
public class PraiseTooltip : ItemTooltip
{
    protected override string? DescriptionOf(ProtoData item)
    {
        if (MarketHud.isVisitMode)
            return base.DescriptionOf(item);
        var next = SuperMarketMgr.Instance.curPriseLevel + 1;
        var missing = PraiseMarks.Missing(MarketConfManager.instance!.GetPriseDataByPriseLevel(next));
        return missing.Length == 0 ? GameText.Of("praise_full")
            : $"{base.DescriptionOf(item)}\n{PraiseMarks.Sources()}\n{GameText.Of("praise_next", next, missing)}";
    }
}
