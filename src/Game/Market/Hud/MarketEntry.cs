namespace Shopvane;

/// <summary>An entry of the market's HUD that opens with the market's praise.</summary>
public class MarketEntry : HudEntry
{
    public MarketEntry(HudGroup group, int order, string name, string sign, string text) : base(group, order, name, sign, text) => Place = HudPlace.Market;

    /// <summary>The praise level that opens it.</summary>
    public int Praise { get; init; }

    /// <summary>The last part of the id of the lesson that teaches this entry. Players who find the entry alone skip the lesson.</summary>
    public string? Lesson { get; init; }

    public override int OpensAt => Praise;

    public override int Reached => SuperMarketMgr.Instance.curPriseLevel;

    public override string LevelSign => "praise";

    public override string LevelText => "Hud_FromPraise";

    /// <summary>Also works from the farm. Only the market's own HUD ignores a second press that comes too soon.</summary>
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

    public override SceneObject? Open()
    {
        if (Lesson is not null)
            MarketGuideManager.Excuse(Lesson);
        return base.Open();
    }
}
