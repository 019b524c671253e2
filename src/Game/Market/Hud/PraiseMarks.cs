namespace Shopvane;

/// <summary>A praise level as its heart, with the number in it.</summary>
public static class PraiseMarks
{
    /// <summary>How much the own market's praise still has to grow to so much; empty once it has.</summary>
    public static string Missing(int praise) =>
        praise > SuperMarketMgr.Instance.mPrise ? GameText.Of("praise_missing", LocaleFormatter.formatNumber(praise - SuperMarketMgr.Instance.mPrise)) : "";

    /// <param name="marks">As many as a level can have.</param>
    /// <param name="level">Null shows none.</param>
    public static void Show(Sprite[] marks, MarketPriseLevelConf? level)
    {
        for (var i = 0; i < marks.Length; i++)
        {
            marks[i].Owner.Active = i < level?.smallLevel;
            marks[i].SetSprite(level?.icon, keepOldScale: true);
            marks[i].GetInChildren<Label>(true).Write($"{level?.level}");
        }
    }
}
