namespace Shopvane;

/// <summary>A thing of the farm that goes through a cycle of steps, such as: use a tool, wait, take what is there.</summary>
public class StagesManager : WQTouchBehavior, IToolInteractDelegate, IUserBlobCallbacks2
{
    private const string IndexKey = "CurrentStageIndex", IdKey = "uniqueId";

    /// <summary>The steps in their order.</summary>
    public ObjectStage[] stagePrefabs = [];

    /// <summary>The step with which the cycle begins anew after the last one.</summary>
    public int startCycleIndex;

    [Runtime] public string uniqueId = "";

    private int _currentStageIndex;

    [Runtime] public ObjectStage? currentStage { get; private set; }

    public override void Start()
    {
        if (uniqueId.Length == 0)
            uniqueId = CraftingManager.Instance?.GetUniqueId("multistage") ?? "";
        SwitchStage(_currentStageIndex);
    }

    /// <summary>Goes to a step. An index beyond the last one changes nothing.</summary>
    public void SwitchStage(int stageIndex)
    {
        if (Get<MultiStageBuilding>() is { Complete: false } site)
        {
            StopRoutines();
            StartRoutine(SwitchOnceBuilt(site, stageIndex));
            return;
        }
        if ((currentStage == null || stageIndex != _currentStageIndex) && stageIndex >= 0 && stageIndex < stagePrefabs.Length)
        {
            if (currentStage != null)
                Destroy(currentStage.Owner);
            // The step reads the record of the whole thing.
            currentStage = Instantiate(stagePrefabs[stageIndex], Owner, NameAfterOwner);
            currentStage.Owner.LocalPosition = Vector3.Zero;
            if (Get<BoxCollider>() is { } own && currentStage.Get<BoxCollider>() is { } step)
                (own.center, own.size) = (step.center, step.size);
            _currentStageIndex = stageIndex;
        }
        if (currentStage != null)
            currentStage.ActivateStage(OnStageComplete);
    }

    public void SwitchNextStage() => SwitchStage(_currentStageIndex + 1 < stagePrefabs.Length ? _currentStageIndex + 1 : startCycleIndex);

    public void OnStageComplete()
    {
        // The old step destroys itself. It must be forgotten, or no other of its kind could follow.
        currentStage = null;
        SwitchNextStage();
    }

    public override bool OnTap() => !WQGameManager.VisitMode && currentStage != null && currentStage.OnTap();

    public bool OnInteract(string tool) => currentStage.Alive() is ObjectToolInteractStage stage && stage.OnInteract(tool);

    public BlobSaveDictionary GetBlobDataToSave()
    {
        var data = new BlobSaveDictionary { { IndexKey, _currentStageIndex }, { IdKey, uniqueId } };
        if (currentStage == null)
            return data;
        var section = currentStage.Save(out var key);
        data.Add(key, section);
        return data;
    }

    public void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        uniqueId = QXUtil.GetOrDefault(membersAndValues, IdKey, uniqueId);
        SwitchStage(QXUtil.GetOrDefault(membersAndValues, IndexKey, _currentStageIndex));
        if (currentStage != null)
            currentStage.Load(membersAndValues);
    }

    private IEnumerator SwitchOnceBuilt(MultiStageBuilding site, int stageIndex)
    {
        while (!site.Complete)
            yield return null;
        SwitchStage(stageIndex);
    }

    private void NameAfterOwner(ObjectStage step) => step.Owner.GetOrAdd<WQDataScript>().ProtoInstanceName = Get<WQDataScript>()?.ProtoInstanceName ?? "";
}
