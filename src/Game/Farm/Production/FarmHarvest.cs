namespace Shopvane;

/// <summary>What waits on the player's farm to be harvested or taken out.</summary>
public static class FarmHarvest
{
    public static IEnumerable<SceneObject> Ready =>
        All<MillStage>(static mill => mill.Tap)
            .Concat(All<MillCollect>(static gatherer => gatherer.canCollect()))
            .Concat(All<WorkshopCollect>(static workshop => CraftingManager.Instance?.GetState(workshop.GetId()) == CraftingState.Done))
            .Where(static one => !LandExpansionManager.IsWild(one.Position));

    public static void GoThere() => QuestHelp.LeadTo(static () => Ready.FirstOrDefault());

    private static IEnumerable<SceneObject> All<T>(Func<T, bool> isReady) where T : Component =>
        SceneObject.FindAll<T>().Where(isReady).Select(static one => one.Owner);
}
