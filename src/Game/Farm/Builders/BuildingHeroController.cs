namespace Shopvane;

/// <summary>The builders of the player's farm. They are not at work yet; on other farms they do not show.</summary>
public class BuildingHeroController : Component
{
    public static BuildingHeroController? Instance { get; private set; }

    public override void Attached() => Instance = this;

    public void setVisible(bool visible)
    {
        foreach (var hero in Owner.Children)
            hero.Active = visible;
    }
}
