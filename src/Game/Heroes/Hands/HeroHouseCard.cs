namespace Shopvane;

/// <summary>Somebody who lives in a house of the farm, or could.</summary>
public class HeroHouseCard : Component
{
    public SceneObject figure;
    public Label nameLabel, stateLabel;

    public void Setup(ProtoHero hero)
    {
        UIHelper.AttachVisual(figure, hero.id)?.GetOrAdd<HeroUIBehavior>().Setup(FarmHandAnim.IDLE, [], FarmHandAnim.WAVE, FarmHandAnim.CELEBRATE);
        nameLabel.Text = hero.GetItemTitle();
        stateLabel.Text = HeroManager.Instance?.GetHero(hero.id) is { } here
            ? VLoc.T("Dialogs", here.IsExploring ? "HeroCard_Exploring" : "HeroCard_AtHome") ?? ""
            : VLoc.T2("Dialogs", "MarketCard_Unlock", "levelNum", HeroManager.Instance?.GetLevelUnlock(hero.id) ?? 0) ?? "";
    }
}
