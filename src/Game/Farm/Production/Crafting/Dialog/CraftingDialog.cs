namespace Shopvane;

/// <summary>
/// Stands around a workshop that the camera shows from near: its goods at both sides, the recipe of the chosen one, and the queue of
/// jobs below. It is a second component beside its <see cref="WQDialog"/>.
/// </summary>
public partial class CraftingDialog : Component, IHardwareBackButtonHandler, ICraftingDialog
{
    /// <summary>The flag that the player has seen how animals win prizes.</summary>
    public const string TentGuideShown = "prizeTentFTUE";

    private const string CraftingLesson = "FTUE_PHASE2_03";

    /// <summary>How many goods lie in a row. The upper row at the left comes first, then the upper one at the right, then the lower rows.</summary>
    private const int RowLength = 3;

    private static readonly PerRun<Dictionary<string, string>> LastSelect = new(static () => []);

    public SceneObject? CraftPrefab;

    /// <summary>Six places at each side.</summary>
    public CraftingSlot[] CraftGridLeft = [], CraftGridRight = [];

    /// <summary>Points from the goods to the workshop while one is held.</summary>
    public SceneObject? BouncingArrow;

    public Label? TitleLabel;

    /// <summary>Hidden for the tent of the fair.</summary>
    public SceneObject? BackgroundPanel;
    public CloseUp closeUp;

    public WQButtonCallDelegate? HelpButton;
    public WorkshopQueue? _workshopQueue;

    /// <summary>The tutorial's arrows: to the workshop, and to the button that finishes a job at once.</summary>
    public SceneObject? CraftArrow, FastArrow;

    /// <summary>How far the camera is from the workshop, and how far above its foot it looks.</summary>
    public float CameraDistance = 50f, CameraYOffset = 64f;

    private WorkshopCollect? _workshop;
    private bool _forcedFlow, _isClosing;

    public static event Action<string>? CraftingViewDialog;

    /// <summary>Raised when the player takes ingredients in the hand.</summary>
    public static event Action<CraftingDialog>? OnCraftingDialogResourceStartHold;

    /// <summary>Whether the player is learning how to make things.</summary>
    public static bool IsLessonActive => WQQuestManager.Instance?.GetState(CraftingLesson) == ProtoQuestState.Active;

    public string _locationId => _workshop.Alive()?.GetId() ?? "Unknown";

    /// <summary>Whether this is the tent of the fair, which trades ribbons for prizes and has rules of its own.</summary>
    public bool IsPrizeTent => _workshop != null && _workshop.Owner.Name == "CountyFair_01";

    private IEnumerable<CraftingSlot> Slots => CraftGridLeft.Concat(CraftGridRight);

    public override void Awake()
    {
        CraftingCell.ShowCraftArrow += ShowCraftArrow;
        WorkshopQueue.FastCraftArrow += ShowFastArrow;
    }

    public void Setup(WorkshopCollect wc)
    {
        _workshop = wc;
        CraftingViewDialog?.Invoke(_locationId);
        _forcedFlow = Lessons.IsFTUEActive();
        WQEngineNotifications.PanelSnapped += SnapCallback;
        WQGameNotifications.CraftingIngredient += CraftingIngredientCallback;
        if (WorkshopManager.Instance?.GetWorkshop(_locationId) is { } record && ItemManager.Instance != null)
            Fill(record);
        wc.ShowBubble(false);
        _workshopQueue.Alive()?.Setup(wc, this);
    }

    public override void Start()
    {
        // Notices would lie on the queue.
        WQToaster.DismissAllToasters();
        if (IsLessonActive)
            ShowCraftArrow(true);
    }

    public void ShowCraftArrow(bool vis) => CraftArrow.Show(vis);

    /// <summary>Chooses an item as if the player had turned to it.</summary>
    public void GotoItem(string id)
    {
        if (Slots.FirstOrDefault(slot => slot.cell.Alive()?.ItemId == id) is not { } slot)
            return;
        if (SnappedPanel != null)
            SnappedPanel.SelectedItem = slot.Owner;
        else
            TurnTo(id);
    }

    public void OnHardwareBackButtonPressed(ref BackButtonFlags flags)
    {
        if (!Lessons.IsFTUEActive())
            return;
        ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", "Toaster_BackButtonDisabled") ?? "", 1f);
        flags.BackButtonEnabled = flags.CloseDialogInEngine = false;
    }

    [Callable]
    public void Close() => WQUIManager.CloseDialog(Owner);

    [Callable]
    public void OnDialogClosing()
    {
        _isClosing = true;
        if (_workshop == null)
            return;
        _workshop.DismissDialog();
        _workshop.ShowBubble(true);
        _workshop.Get<EventComponent>()?.FireEvent(TouchEvent.CreateEvent(TouchEvent.HIGHLIGHT_END_EVENT, 0));
    }

    public override void OnDestroy()
    {
        if (_selectedItem is not null)
            LastSelect.Value[_locationId] = _selectedItem;
        WQEngineNotifications.PanelSnapped -= SnapCallback;
        WQGameNotifications.CraftingIngredient -= CraftingIngredientCallback;
        CraftingCell.ShowCraftArrow -= ShowCraftArrow;
        WorkshopQueue.FastCraftArrow -= ShowFastArrow;
    }

    public static void OnHelpButtonClicked(WQButtonCallDelegate button) => ShowTentGuide();

    internal static void ShowTentGuide() => WQUIManager.Instance?.OpenDialogByName("PrizedTentInfoGuide");

    internal static void ShowTentGuideOnce()
    {
        if (ShowOnce(TentGuideShown))
            ShowTentGuide();
    }

    /// <summary>What the workshop offers at the moment, or else what it will offer first. Items for an event are at the front.</summary>
    internal static List<ProtoInventoryItem> ItemsOf(ProtoWorkshop workshop)
    {
        var offered = new List<ProtoInventoryItem>();
        var items = workshop.crafts().Select(ItemManager.Instance!.GetItem).OfType<ProtoInventoryItem>().ToList();
        var near = Math.Max(WQLevelManager.CurLevel + 1, items.Select(static item => item.levelUnlock).DefaultIfEmpty().Min());
        foreach (var item in items)
        {
            var isNear = item.canBeVisibleBeforeAlmostUnlocked || item.levelUnlock <= near;
            if (!isNear || !item.visibleExpression.EvaluateOrDefault(true) || !IsPlaceFree(item))
                continue;
            offered.Insert(string.IsNullOrEmpty(item.forEventId) ? offered.Count : 0, item);
        }
        return offered;
    }

    private void ShowFastArrow(bool vis) => FastArrow.Show(vis);

    /// <summary>Whether the item can be begun. One that is made elsewhere needs that workshop to be at rest.</summary>
    private static bool IsPlaceFree(ProtoInventoryItem item) =>
        string.IsNullOrEmpty(item.craftingLocationOverride)
        || WorkshopCollect.GetInstanceById(item.craftingLocationOverride) is { } place
            && CraftingManager.Instance?.GetState(place.GetId()) == CraftingState.Idle;

    private void Fill(ProtoWorkshop record)
    {
        var items = ItemsOf(record);
        Lay(items);
        WQToaster.DismissAllToasters();
        TitleLabel.Write(record.GetItemTitle());
        closeUp.LookAt(_workshop!.Owner.Position + new Vector3(0f, CameraYOffset, 0f), CameraDistance);
        SetupUpgradeCells();
        if (LastSelect.Value.GetValueOrDefault(_locationId) is { } last && items.Exists(item => item.id == last))
            GotoItem(last);
        else if (items.Count > 0)
            GotoItem(items[0].id);
        if (_forcedFlow)
            UIHelper.DisableTapOutside(Owner);
        SetupHelp();
    }

    private void Lay(List<ProtoInventoryItem> items)
    {
        var isLow = items.Count <= 2 * RowLength;
        foreach (var grid in (CraftingSlot[][])[CraftGridLeft, CraftGridRight])
            for (var i = 0; i < grid.Length; i++)
            {
                grid[i].Hold(null);
                grid[i].Owner.Active = (i < RowLength || !isLow) && (grid == CraftGridLeft || items.Count > RowLength);
            }
        for (var i = 0; i < items.Count; i++)
        {
            var grid = i / RowLength % 2 == 0 ? CraftGridLeft : CraftGridRight;
            var place = i / (2 * RowLength) * RowLength + i % RowLength;
            if (place >= grid.Length || CraftPrefab == null)
                break;
            var cell = UIHelper.AddChild(grid[place].Owner, CraftPrefab).Get<CraftingCell>()!;
            cell.Setup(items[i], this);
            grid[place].Hold(cell);
        }
    }

    private void SetupHelp()
    {
        HelpButton.Alive()?.Owner.Show(IsPrizeTent);
        BackgroundPanel.Show(!IsPrizeTent);
        if (IsPrizeTent && HelpButton != null)
        {
            HelpButton.Clicked += OnHelpButtonClicked;
            ShowTentGuideOnce();
        }
    }

    private static bool ShowOnce(string flag)
    {
        if (InventoryHelper.GetFlag(flag) != 0)
            return false;
        InventoryHelper.SetFlag(flag, 1);
        return true;
    }
}
