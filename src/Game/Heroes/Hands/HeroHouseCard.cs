/*
 * Fills one card with a hero's figure, name and state; Setup reads them once, so later changes
 * show only when it runs again.
 */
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
        var heroes = HeroManager.Instance!;
        // Who isn't here gets a hint on how to come instead of a state.
        stateLabel.Text = (heroes.GetHero(hero.id) is { } here
            ? VLoc.T("Dialogs", here.IsExploring ? "HeroCard_Exploring" : "HeroCard_AtHome")
            : heroes.TellHowToGet(hero.id)) ?? "";
    }
}
