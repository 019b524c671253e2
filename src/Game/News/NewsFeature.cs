namespace Shopvane;

public sealed class NewsFeature : Feature
{
    public override IEnumerable<HudEntry> HudEntries =>
    [
        new(HudGroup.People, 11, "Messages", "notice", "Dialogs:Hud_News")
        {
            Level = MotdManager.LevelGate, AppearsAt = 10, Opens = static () => MotdManager.Instance?.OpenNews(),
            IsThere = static () => MotdManager.Instance?.News.Any() == true, HasNews = static () => MotdManager.Instance?.JewelCount > 0,
        },
    ];
}
