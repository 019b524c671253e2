namespace Shopvane;

/// <summary>An entry of the market's HUD that opens with the market's praise.</summary>
public class MarketEntry : HudEntry
{
    public MarketEntry(HudGroup group, int order, string name, string sign, string text) : base(group, order, name, sign, text) => Place = HudPlace.Market;

    /// <summary>The praise level that opens it.</summary>
    public int Praise { get; init; }

    /// <summary>The end of the name of the lesson that shows the way. Whoever finds it alone is spared that.</summary>
    public string? Lesson { get; init; }

    /// <summary>Also from the farm: only the market's own HUD lets no second press through.</summary>
    public override void Choose()
    {
        var market = MarketHud.Instance is { Owner.ActiveInHierarchy: true } hud ? hud : null;
        if (market != null && !market.Press())
            return;
        if (IsOpen)
            Open();
        else if (market != null)
            MarketTools.TellWhenItOpens(Name);
    }

    public override int OpensAt => Praise;

    public override int Reached => SuperMarketMgr.Instance.curPriseLevel;

    public override string LevelSign => "praise";

    public override string LevelText => "Hud_FromPraise";

    public override SceneObject? Open()
    {
        if (Lesson is not null)
            MarketGuideManager.Excuse(Lesson);
        if (BouncyArrow.Target?.Name == Name)
            BouncyArrow.RemoveArrow();
        return base.Open();
    }
}
