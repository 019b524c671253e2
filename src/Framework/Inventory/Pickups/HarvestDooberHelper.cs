namespace Shopvane;

/// <summary>What harvests need of the farm: the look of their pickups, and how a building shows that it got something.</summary>
public sealed class HarvestDooberHelper : Component
{
    /// <summary>Has a <see cref="HarvestDoober"/>. Without one the item's picture flies alone.</summary>
    public SceneObject? template;

    public TouchInteractionFeedback? touchInteractionFeedback;

    public static HarvestDooberHelper? Instance { get; private set; }

    public override void Attached() => Instance = this;

    /// <summary>The building's own reaction, else it yields as if it was tapped.</summary>
    public static void React(SceneObject building)
    {
        if (building.GetInChildren<DooberReactionAnimation>() is not { } reaction || !reaction.PlayEffect())
            Instance?.touchInteractionFeedback.Alive()?.PlaySimpleDeformationEffect(building);
    }
}
