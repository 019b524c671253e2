namespace Shopvane;

/// <summary>What waits on the player's farm to be harvested or taken out.</summary>
public static class FarmHarvest
{
    public static IEnumerable<SceneObject> Ready =>
        SceneObject.FindAll<MillStage>().Where(static mill => mill.Tap).Select(static mill => mill.Owner)
            .Concat(SceneObject.FindAll<MillCollect>().Where(static gatherer => gatherer.canCollect()).Select(static gatherer => gatherer.Owner))
            .Concat(SceneObject.FindAll<WorkshopCollect>().Where(static workshop => CraftingManager.Instance?.GetState(workshop.GetId()) == CraftingState.Done).Select(static workshop => workshop.Owner))
            .Where(static one => !LandExpansionManager.IsWild(one.Position));
}
