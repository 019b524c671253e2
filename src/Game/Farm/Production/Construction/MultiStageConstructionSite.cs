namespace Shopvane;

public delegate void ConstructionStageHandler(WQDataScript protoData, int stageId, int numStages);

/// <summary>Leads a building through its stages, and looks more finished with each.</summary>
public class MultiStageConstructionSite : WQTouchBehavior
{
    private const float FirstStageDelay = 1.5f;

    private static readonly PerRun<List<MultiStageConstructionSite>> Instances = new(static () => []);

    public Prop? picture;

    /// <summary>The pictures of the site: dug out, with walls, and with half a roof.</summary>
    public string[] looks = [];

    private MultiStageBuilding? building;
    private List<ConstructionStage> _stages = [];
    private int _currentStageIndex;
    private string shownLook = "";

    /// <summary>Raised when a stage begins, with its number from 0, and once more when the building is done.</summary>
    public static event ConstructionStageHandler? ConstructionStageComplete;

    /// <summary>All construction sites.</summary>
    public static IReadOnlyList<MultiStageConstructionSite> All => Instances.Value;

    /// <summary>The first building that is done, and only waits for the player's tap; null for none.</summary>
    public static SceneObject? Finished =>
        Instances.Value.Find(static site => site.CurrentStage is TapConstructionStage { IsActive: true } and not SwipeConstructionStage)?.Building;

    public ConstructionStage? CurrentStage { get; private set; }

    /// <summary>The building that is being built.</summary>
    public SceneObject? Building => building.Alive()?.Owner;

    /// <summary>Whether the player has just put the building there, and may be asked for materials at once.</summary>
    public bool IsNew { get; private set; }

    public void StartConstruction(MultiStageBuilding owner, List<ConstructionStage> stages, bool isNew)
    {
        (building, _stages, IsNew) = (owner, stages, isNew);
        StartRoutine(Begin());

        IEnumerator Begin()
        {
            yield return Wait.Seconds(FirstStageDelay);
            OnStageComplete();
        }
    }

    /// <summary>The site where this building is being built, or null.</summary>
    public static MultiStageConstructionSite? GetInstanceById(string id) => GetInstanceByIdHashSet([id]);

    public static MultiStageConstructionSite? GetInstanceByIdHashSet(HashSet<string> ids) =>
        Instances.Value.Find(site => site.Building?.Get<WQDataScript>() is { } data && ids.Contains(data.ProtoInstanceName));

    public override void Awake()
    {
        Instances.Value.Add(this);
        WQEngineNotifications.PlacementDone += FollowBuilding;
    }

    public override void OnDestroy()
    {
        Instances.Value.Remove(this);
        WQEngineNotifications.PlacementDone -= FollowBuilding;
    }

    public override bool OnTap()
    {
        if (WQGameManager.VisitMode || LandExpansionManager.IsWild(Owner.Position))
            return false;
        OnInteract();
        return true;
    }

    [Callable]
    public void OnInteract()
    {
        if (CurrentStage.Alive() is { IsActive: true } stage)
            stage.OnInteract();
    }

    public override void Update()
    {
        var step = CurrentStage switch
        {
            null or InventoryConstructionStage => 0,
            TimeConstructionStage { Progress: < 0.5f } => 1,
            _ => 2,
        };
        if (picture == null || step >= looks.Length || shownLook == looks[step])
            return;
        picture.Sprite = shownLook = looks[step];
    }

    private void FollowBuilding(SceneObject moved, bool isKept)
    {
        if (isKept && moved == Building)
            BuildingHeroController.Instance?.Follow(Owner);
    }

    private void OnStageComplete()
    {
        if (building == null)
            return;
        if (building.Get<WQDataScript>() is { } script)
            ConstructionStageComplete?.Invoke(script, _currentStageIndex, _stages.Count);
        if (CurrentStage.Alive() is { SkipSubsequentStages: true } || _currentStageIndex >= _stages.Count)
        {
            building.FinishConstruction();
            return;
        }
        CurrentStage = _stages[_currentStageIndex++];
        CurrentStage.ActivateStage(OnStageComplete);
    }
}
