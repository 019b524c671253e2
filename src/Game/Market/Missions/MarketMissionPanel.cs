namespace Shopvane;

/// <summary>All missions of the market with their progress. What can be collected stands first.</summary>
public class MarketMissionPanel : Component
{
    /// <summary>Holds the rows; its first child is their template.</summary>
    public Grid MissonGrid;

    public override void Start() => Init();

    public void Init()
    {
        var missions = (MarketMissionManager.Instance?.marketMisssionList ?? []).Where(IsOpen).OrderBy(Place);
        MissonGrid.Fill<missionItem, MarketMission>(missions, static (row, mission) => row.SetUp(mission));
    }

    /// <summary>Nobody is asked for what the market doesn't have yet.</summary>
    private static bool IsOpen(MarketMission mission) => (MarketMissionId)mission.id switch
    {
        >= MarketMissionId.FirstSkill and <= MarketMissionId.LastSkill => MarketHud.Has(MarketFeature.Skills),
        _ => true,
    };

    private static int Place(MarketMission mission) =>
        mission.Reached > mission.level ? 0 : mission.level >= mission.misstionNum.Length ? 2 : 1;
}
