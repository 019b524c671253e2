namespace Shopvane;

public sealed partial class WQEntitiesManager
{
    // Objects that were under the root for visits from the start. They stay there through all visits.
    private static readonly PerRun<HashSet<SceneObject>> keepAcrossPurges = new(() => []);

    // Animations of the home world that start by themselves when it is shown again.
    private readonly List<Animation> selfStarting = [];

    /// <summary>Raised when the home world is about to be shown again, as it was left.</summary>
    public static event Action? RestoringAnimationsFromVisit;

    private void PrepareForVisits(WQEntitiesManager copy)
    {
        copy.Owner.Name = Owner.Name + "_Visit";
        copy.Owner.Active = false;
        foreach (var child in copy.Owner.Children.ToList())
            if (child.Get<WQEntityZone>() == null)
                keepAcrossPurges.Value.Add(child);
            else
                DestroyNow(child);
    }

    private static void OnVisitModeChanging(bool visitMode)
    {
        if (mainInstance == null || visitInstance == null)
            return;
        visitInstance.Purge();
        var (shown, hidden) = visitMode ? (visitInstance, mainInstance) : (mainInstance, visitInstance);
        Instance = shown;
        if (visitMode && !WQGameManager.VisitMode)
            mainInstance.HoldAnimations();
        shown.Owner.Active = true;
        foreach (var zone in zones.Value)
            shown.TakeZone(zone);
        hidden.Owner.Active = false;
        if (visitMode || !WQGameManager.VisitMode)
            return;
        RestoringAnimationsFromVisit?.Invoke();
        mainInstance.ReleaseAnimations();
    }

    private void Purge()
    {
        foreach (var child in Owner.Children)
            if (!keepAcrossPurges.Value.Contains(child) && child.Get<WQEntityZone>() == null)
                Destroy(child);
        chunks.Clear();
        revChunk.Clear();
        dataMap.Clear();
        groupSortedDataMap.Clear();
    }

    /// <summary>An animation keeps its place while its object is hidden, unless it starts by itself. This keeps it from doing so.</summary>
    private void HoldAnimations()
    {
        foreach (var animation in Owner.GetAllInChildren<Animation>())
            if (animation.playAutomatically)
            {
                animation.playAutomatically = false;
                selfStarting.Add(animation);
            }
    }

    private void ReleaseAnimations()
    {
        foreach (var animation in selfStarting)
            animation.playAutomatically = true;
        selfStarting.Clear();
    }
}
