/*
 * Turns a press, drag and release on one recipe ingredient into either a crafting request or a
 * return to its place. OnPress gathers the other cells from a list shared by all cells, OnDrag
 * moves the held one, and its Update then steers the rest. On release, Dropped checks level,
 * ingredients, side of the screen and queue, then calls FlyIn or GoHome. Enabled serves as the
 * switch for Update: off at rest and during the flight, on while a cell is dragged or gliding
 * home.
 */
namespace Shopvane;

/// <summary>
/// An ingredient that lies in its place of the recipe. Dragging one draws all others after it; dropped on the workshop's side of the screen they fly in, and
/// the item is made.
/// </summary>
public class CraftingIngredientCell : Component
{
    /// <summary>Where the workshop's side of the screen begins, from the middle and as a part of the width.</summary>
    private const float WorkshopSide = -0.1125f;

    /// <summary>
    /// Setup adds a cell and OnDestroy removes it, so a press finds its followers here without
    /// asking the dialog.
    /// </summary>
    private static readonly PerRun<List<CraftingIngredientCell>> Cells = new(static () => []);

    public Sprite? Icon;
    public WQTooltip? TooltipPrefab;

    /// <summary>
    /// Filled only in the cell that is held; followers keep theirs empty, which lets them settle on
    /// their own.
    /// </summary>
    private readonly List<CraftingIngredientCell> _chain = [];
    private ProtoInventoryItem _item = null!, _targetItem = null!;
    private CraftingRequirementCell _requirement = null!;
    private ICraftingDialog _dialog = null!;
    private Vector3 _oldPosition, _target;
    private WQTooltip? _tooltip;
    private string _location = "";
    private int _required;
    /// <summary>
    /// True from the first drag until GoHome; keeps Update running even when the cell has already
    /// reached its target.
    /// </summary>
    private bool _driven;

    /// <summary>
    /// The cell must already stand in its place, since its current local position is stored as
    /// home.
    /// </summary>
    public void Setup(
        ProtoInventoryItem item, int amountNeeded, string location,
        CraftingRequirementCell requirement, ICraftingDialog dialog, ProtoInventoryItem targetItem)
    {
        _item = item;
        _required = amountNeeded;
        _location = location;
        _requirement = requirement;
        _dialog = dialog;
        _targetItem = targetItem;
        Icon.SetSpriteToFit(item.icon);
        _oldPosition = _target = Owner.LocalPosition;
        Enabled = false;
        Cells.Value.Add(this);
        _requirement.Show(false);
    }

    [Callable]
    public void OnPress(bool pressed)
    {
        if (!pressed)
        {
            _dialog.OnIngredientPress(false);
            Dropped();
            return;
        }
        if (InventoryHelper.CountOf(_item.id) < _required)
        {
            WQToaster.DismissAllToasters();
            _tooltip = WQTooltip.AddTooltip(_requirement.Owner, TooltipPrefab, $"{_item.GetItemTitle()}\n{_item.GetHintText()}");
        }
        _dialog.PlaceArrow(_requirement.Owner.Position.Y);
        _dialog.OnIngredientPress(true);
        _chain.Clear();
        _chain.AddRange(Cells.Value.Where(cell => cell != this));
        Highlight(isLit: true);
    }

    [Callable]
    public void OnDrag(Vector2 delta)
    {
        HideTooltip();
        // Without a place under the pointer, the last position and target stay.
        if (Pointer.PlaceIn(Owner.Parent!) is not { } place)
            return;
        Owner.LocalPosition = _target = place with { Z = 0f };
        Enabled = _driven = true;
    }

    public override void Update()
    {
        var ahead = Owner.LocalPosition;
        foreach (var follower in _chain)
        {
            if (follower == null)
                continue;
            // Aims at where the one ahead is now, not at its target, so the row trails; each aims
            // 0.01 deeper than its predecessor.
            follower._target = ahead + new Vector3(0f, 0f, 0.01f);
            follower._driven = follower.Enabled = true;
            ahead = follower.Owner.LocalPosition;
        }
        _requirement.Show(true);
        Owner.LocalPosition = Vector3.Lerp(Owner.LocalPosition, _target, Maths.PartGone(12f, Clock.UnscaledDelta));
        // Rests only once released, with no followers, and within about 0.03 units of the target
        // (the square root of 0.001).
        if (_driven || _chain.Count > 0 || Vector3.DistanceSquared(Owner.LocalPosition, _target) >= 0.001f)
            return;
        _requirement.Show(false);
        Enabled = false;
    }

    public override void OnDestroy()
    {
        HideTooltip();
        Cells.Value.Remove(this);
    }

    private void Dropped()
    {
        HideTooltip();
        Highlight(isLit: false);
        Enabled = true;
        // On a screen 1000 wide, the workshop's side starts at 387.5, as 0.3875 - 0.5 = -0.1125.
        var isOverWorkshop = Pointer.Position.X / Screen.Width - 0.5f >= WorkshopSide;
        var (isOpen, isOwned) = (!_targetItem.locked(), _dialog.CheckAllIngredients());
        if (isOpen && isOwned && isOverWorkshop && _dialog.CheckQueueAvailable())
        {
            foreach (var follower in _chain)
                if (follower != null)
                    follower.FlyIn(notify: false);
            FlyIn(notify: true);
            return;
        }
        // Of several obstacles only one is told: level first, then ingredients, then the queue.
        GoHome();
        if (!isOpen)
            ToasterHelper.ShowInfoToaster(
                VLoc.T2("Dialogs", "Crafting_UnlockLevel", "level", _targetItem.levelUnlock) ?? "", 5f, customIcon: _targetItem.icon ?? "");
        else if (!isOwned)
            WQGameNotifications.RaiseCraftingIngredient(success: false);
        else if (isOverWorkshop)
            _dialog.ShowQueueFullToaster();
    }

    private void GoHome()
    {
        // Must run before the chain is cleared, or the followers would keep their drag targets.
        foreach (var cell in _chain.Append(this))
            if (cell != null)
                (cell._target, cell._driven) = (cell._oldPosition, false);
        _chain.Clear();
    }

    private void FlyIn(bool notify)
    {
        // Stops Update from pulling against the tweens.
        Enabled = false;
        _requirement.Show(true);
        var way = new Sequence(Owner)
            .Insert(0f, Tween.Path(Owner, CraftingCell.WayToWorkshop(Owner), 0.5f).With(Ease.Linear))
            .Insert(0.05f, Tween.Scale(Owner, new Vector3(0.5f), 0.45f).With(Ease.InQuad));
        if (Icon != null)
            way.Insert(0.4f, Tween.Alpha(Icon, 0f, 0.05f).With(Ease.Linear));
        // Only the held cell notifies, so one drop reports success once, after its flight.
        if (notify)
            way.Then(static () => WQGameNotifications.RaiseCraftingIngredient(success: true));
    }

    private void Highlight(bool isLit) =>
        WorkshopCollect.GetInstanceById(_location)?.Get<EventComponent>()?.FireEvent(
            isLit ? TouchEvent.CreateEvent(TouchEvent.HIGHLIGHT_BEGIN_EVENT, 2) : TouchEvent.CreateEvent(TouchEvent.HIGHLIGHT_END_EVENT, 0));

    private void HideTooltip()
    {
        if (_tooltip != null)
            _tooltip.Hide();
        _tooltip = null;
    }
}
