namespace Shopvane;

/// <summary>All missions of the market with their progress. What can be collected stands first.</summary>
public class MarketMissionPanel : Component
{
    private const int LitterMission = 0;

    /// <summary>Holds the rows; its first child is their template.</summary>
    public Grid MissonGrid;

    public override void Start()
    {
        MarketHudTween.RaiseTween(HUDTweenType.disperse);
        Init();
    }

    public override void OnDestroy() => MarketHudTween.RaiseReset(HUDTweenType.disperse);

    public void Init()
    {
        var template = MissonGrid.Owner.Child(0);
        template.Active = false;
        foreach (var mission in (MarketMissionManager.Instance?.marketMisssionList ?? []).Where(IsOpen).OrderBy(Place))
        {
            var row = Instantiate(template, MissonGrid.Owner);
            row.Active = true;
            row.Get<missionItem>()!.SetUp(mission);
        }
        MissonGrid.Reposition();
    }

    [Callable]
    public void Onclose() => WQUIManager.Instance?.CloseDialog(Owner);

    /// <summary>Nobody is asked for what the market doesn't have yet. Litter counts from the first piece that was cleared away.</summary>
    private static bool IsOpen(MarketMission mission) => mission.id switch
    {
        LitterMission => mission.missonCompleteNum > 0,
        >= MarketMissionManager.FirstSkillMission and <= MarketMissionManager.LastSkillMission => MarketHud.Has(MarketFeature.Skills),
        _ => true,
    };

    private static int Place(MarketMission mission) =>
        mission.Reached > mission.level ? 0 : mission.level >= mission.misstionNum.Length ? 2 : 1;
}
