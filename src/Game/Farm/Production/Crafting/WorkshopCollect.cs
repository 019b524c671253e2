namespace Shopvane;

/// <summary>
/// A workshop of the farm. Tapped, it hands out what is done, else it opens the <see cref="Shopvane.CraftingDialog"/>. Each frame it looks
/// whether its running job is over.
/// </summary>
public partial class WorkshopCollect : WQTouchBehavior, IUserBlobCallbacks2, IClosesDown
{
    private static readonly PerRun<List<WorkshopCollect>> Instances = new(static () => []);

    /// <summary>Shown beside its picture while it rests, while it works, and while something is ready.</summary>
    public SceneObject? IdleVisual, WorkingVisual, DoneVisual;

    /// <summary>The icon in the bubble, in place of that of the item.</summary>
    public string CraftingIconOverride = "";

    /// <summary>Whether the player can't tell the workshop what to make.</summary>
    public bool NoDialog;

    /// <summary>The id of the workshop's kind, in place of the record's.</summary>
    public string OverrideLocationId = "";

    private string _workshopId = "";
    private CraftingState? oldState;
    private bool hadGoods;

    /// <summary>The dialog that is open for this workshop.</summary>
    public CraftingDialog? CraftingDialog { get; private set; }

    public bool IsCraftingDialogOpen => CraftingDialog != null;

    /// <summary>Whether a tap hands something out instead of opening the dialog.</summary>
    public bool HasGoods => CraftingManager.Instance?.PeekFirstCompletedJob(_workshopId) is not null;

    /// <summary>The workshops that are built, on the player's own land.</summary>
    private static IEnumerable<WorkshopCollect> Usable =>
        Instances.Value.Where(static workshop => workshop is { Enabled: true, Record: not null } && !LandExpansionManager.IsWild(workshop.Owner.Position));

    /// <summary>The gems that it would take to begin something here at once.</summary>
    private int GemsToBegin => CraftingManager.Instance!.GetState(_workshopId) == CraftingState.Idle ? 0 : PriceToFinish;

    private ProtoWorkshop? Record => WorkshopManager.Instance?.GetWorkshop(_workshopId);

    /// <summary>The best workshop of any kind: one where something lies ready, else one with room for a job, and of these the cheapest to finish.</summary>
    public static WorkshopCollect? Best => Usable.Where(static workshop => !workshop.NoDialog).MinBy(static workshop =>
        (CraftingManager.Instance!.PeekFirstCompletedJob(workshop._workshopId) is null, !workshop.HasRoom, workshop.GemsToBegin));

    public override void Start()
    {
        if (_workshopId.Length == 0 && Get<WQDataScript>() is { } data)
        {
            var kind = OverrideLocationId.Length > 0 ? OverrideLocationId : data.ProtoInstanceName;
            _workshopId = CraftingManager.Instance?.GetUniqueId(kind) ?? kind;
        }
        Setup(_workshopId);
        ShowLevel();
    }

    public override void OnDestroy() => Instances.Value.Remove(this);

    /// <summary>The workshop's own id, such as "Windmill_01,3". Its jobs are filed under it.</summary>
    public string GetId() => _workshopId;

    /// <summary>Finds a workshop by its own id, or the best one of a kind or group.</summary>
    public static WorkshopCollect? GetInstanceById(string id)
    {
        foreach (var workshop in Instances.Value)
            if (workshop._workshopId == id)
                return workshop;
        return GetInstanceByIdHashSet([id]);
    }

    /// <summary>Finds the best workshop whose own id, kind or group is among these: one that rests, else the cheapest to finish.</summary>
    public static WorkshopCollect? GetInstanceByIdHashSet(HashSet<string> ids) =>
        Usable.Where(workshop => ids.Contains(workshop._workshopId) || ids.Contains(workshop.Record!.id) || ids.Contains(workshop.Record.groupName ?? ""))
            .MinBy(static workshop => workshop.GemsToBegin);

    /// <summary>The workshop where a tap hands out this item, or null.</summary>
    public static WorkshopCollect? WithReady(string itemId) =>
        Instances.Value.Find(workshop => workshop.Enabled && CraftingManager.Instance?.PeekFirstCompletedJob(workshop._workshopId)?.RewardName == itemId);

    public override bool OnTap() => OnWorkshopTapped();

    /// <summary>Called for a player who was led here.</summary>
    [Callable]
    public void OnInteract() => OnWorkshopTapped();

    public bool OnWorkshopTapped()
    {
        if (!Enabled || WQGameManager.VisitMode || InventoryHelper.Flags == null)
            return false;
        var state = GetState();
        if (state == CraftingState.Idle && NoDialog)
            return false;
        if (state == CraftingState.Working)
            WQEngineNotifications.RaiseSound("sndCraftInProgress");
        if (CraftingManager.Instance?.PeekFirstCompletedJob(_workshopId) is not null)
            FinishCraft();
        else if (CraftingDialog == null)
            Open(DialogManager.Instance?.OpenCustomDialog<CraftingDialog>());
        return true;
    }

    /// <summary>Called when the dialog closes.</summary>
    public void DismissDialog() => CraftingDialog = null;

    /// <summary>Opens the dialog at the item for which the player was led here.</summary>
    public void ShowItem(string itemId)
    {
        if (this == null)
            return;
        if (CraftingDialog == null)
            Open(WQUIManager.Instance?.OpenCustomDialog<CraftingDialog>());
        if (CraftingDialog != null)
            CraftingDialog.GotoItem(itemId);
    }

    private void Open(CraftingDialog? dialog)
    {
        CraftingDialog = dialog;
        dialog?.Setup(this);
    }

    private CraftingState GetState()
    {
        if (CraftingManager.Instance is not { } crafting)
            return CraftingState.Idle;
        var state = crafting.GetState(_workshopId);
        var isOver = state == CraftingState.Done && crafting.GetJobByName(_workshopId) is not null;
        if (isOver || state != CraftingState.Working && WaitingJobCount > 0)
        {
            if (CraftingDialog != null && Lessons.IsFTUEActive())
                WQUIManager.CloseDialog(CraftingDialog.Owner);
            crafting.OnJobCompleted(_workshopId);
        }
        SwitchVisualState(state);
        return state;
    }

    private void SwitchVisualState(CraftingState newState)
    {
        // What is done lies before the door until it is taken, even while the next thing is made.
        var hasGoods = CraftingManager.Instance?.PeekFirstCompletedJob(_workshopId) is not null;
        _fastFinish.Alive()?.Pick.Alive()?.ForceHideProgressbar(hasGoods && newState == CraftingState.Working);
        if (newState == oldState && hasGoods == hadGoods)
            return;
        var isNew = newState != oldState;
        (oldState, hadGoods) = (newState, hasGoods);
        IdleVisual.Show(newState != CraftingState.Working);
        WorkingVisual.Show(newState == CraftingState.Working);
        DoneVisual.Show(hasGoods);
        if (isNew && newState == CraftingState.Done)
            WQGameNotifications.RaiseCraftReadyToCollect();
    }
}
