namespace Shopvane;

/// <summary>What those who live on the farm add.</summary>
public sealed class HeroesFeature : Feature
{
    public override IEnumerable<HudEntry> HudEntries =>
        [new(HudGroup.Places, 3, "Roles", "1f469-200d-1f33e", "ui_Helpers") { Place = HudPlace.Farm, Level = 4, Spot = new(-510f, 51f), Drawing = "hero-house", Opens = static () => JueseUpDialog.Open(JueseUpDialog.jueseDialog, JueseUpDialog.OpenedByHud) }];

    public override void AddSounds()
    {
        InnController.InnControllerTap += static inn => GameSounds.PlayIfSet(inn.onTapSoundId);
        WQGameNotifications.HeroIntroShown += static () => GameSounds.PlayStinger("sndNewHero");
    }
}
