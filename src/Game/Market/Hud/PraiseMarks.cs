namespace Shopvane;

/// <summary>Shows a praise level by its icons, with the number on them.</summary>
public static class PraiseMarks
{
    /// <summary>Tells how much praise the player's market still needs to reach this amount; empty once it has.</summary>
    public static string Missing(int praise) =>
        praise > SuperMarketMgr.Instance.mPrise ? GameText.Of("praise_missing", LocaleFormatter.formatNumber(praise - SuperMarketMgr.Instance.mPrise)) : "";

    /// <summary>Tells where the player's praise comes from.</summary>
    public static string Sources() => GameText.Of(SuperMarketMgr.Instance.curPriseLevel < MarketBuilding.StreetLevel ? "praise_sales" : "praise_sales_houses");

    /// <param name="marks">As many as a level can have.</param>
    /// <param name="level">Null shows none.</param>
    public static void Show(Sprite[] marks, MarketPriseLevelConf? level)
    {
        for (var i = 0; i < marks.Length; i++)
        {
            marks[i].Owner.Active = i < level?.smallLevel;
            marks[i].SetSprite(level?.icon, keepOldScale: true);
            marks[i].GetInChildren<Label>(includeInactive: true).Write($"{level?.level}");
        }
    }
}
