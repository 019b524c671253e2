namespace Shopvane;

/// <summary>What harvests need from the farm: the template of their pickups, and the reaction of the building that gets something.</summary>
public sealed class HarvestDooberHelper : Component
{
    /// <summary>The template of a <see cref="HarvestDoober"/>. Without one, only the item's picture flies.</summary>
    public SceneObject? template;

    public TouchInteractionFeedback? touchInteractionFeedback;

    public static HarvestDooberHelper? Instance { get; private set; }

    public override void Attached() => Instance = this;

    /// <summary>Plays the building's own reaction, or else the one that answers a tap.</summary>
    public static void React(SceneObject building)
    {
        if (building.GetInChildren<DooberReactionAnimation>() is not { } reaction || !reaction.PlayEffect())
            Instance?.touchInteractionFeedback.Alive()?.PlaySimpleDeformationEffect(building);
    }
}
