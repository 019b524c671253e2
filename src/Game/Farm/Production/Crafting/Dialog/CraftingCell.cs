namespace Shopvane;

/// <summary>One of the goods that a workshop makes. While it is held it shows what it needs; dropped on the workshop or on its queue, it is made.</summary>
public class CraftingCell : Component
{
    /// <summary>How near the middle of the screen, as a part of its size, a card counts as dropped on the workshop.</summary>
    private const float WorkshopReach = 0.1414f;

    /// <summary>The depth of the card that is held, in front of its neighbours.</summary>
    private const float HeldDepth = -100f;

    private const float LockedNoticeSeconds = 5f;

    public Sprite? Icon;
    public SceneObject? LockIcon;

    /// <summary>The level from which on the item can be made.</summary>
    public Label? LockLabel;

    private ProtoInventoryItem? _item;
    private CraftingDialog? _dialog;
    private Vector3 _oldPosition, _target;
    private bool _driven, _wasChosen;

    /// <summary>Raised to show the tutorial's arrow, or to take it away.</summary>
    public static event Action<bool>? ShowCraftArrow;

    public ProtoInventoryItem? Item => _item;

    public string ItemId => _item?.id ?? "";

    public bool IsLocked => _item?.locked() == true;

    /// <summary>The card's own place.</summary>
    public Vector3 Home => _oldPosition;

    public void Setup(ProtoInventoryItem item, CraftingDialog dialog)
    {
        Setup(item);
        (_dialog, _oldPosition) = (dialog, Owner.LocalPosition);
        Enabled = false;
    }

    /// <summary>Sets the card up only to show something: an item, or what a merchant pays with.</summary>
    /// <param name="item">The item whose picture is shown.</param>
    /// <param name="type">The Chinese name of coins or of experience, which have pictures of their own.</param>
    public void Setup(ProtoInventoryItem item, string type = "")
    {
        _item = item;
        Icon.SetSpriteToFit(type switch { "金币" => "jinbi", "经验值" => "wujiaoxing", _ => item.icon });
        LockIcon.Show(IsLocked);
        LockLabel.Write(VLoc.T2("Dialogs", "Crafting_CardLevel", "level", item.levelUnlock));
    }

    /// <summary>Makes the item pale while it can't be chosen.</summary>
    public void Show(bool visible)
    {
        if (Icon != null)
            Icon.Alpha = visible ? 1f : 0.25f;
    }

    [Callable]
    public void OnPress(bool pressed)
    {
        if (_dialog == null || _item is null)
            return;
        if (!pressed)
        {
            Owner.LocalPosition = Owner.LocalPosition with { Z = _oldPosition.Z };
            _dialog.HoldCell(null);
            Dropped();
            return;
        }
        Owner.LocalPosition = Owner.LocalPosition with { Z = HeldDepth };
        _wasChosen = _dialog.SelectedItem == _item.id;
        _dialog.OnKindPress(true, _item.id);
        _dialog.HoldCell(this);
    }

    [Callable]
    public void OnDrag(Vector2 delta)
    {
        ShowCraftArrow?.Invoke(false);
        if (_dialog == null || IsLocked || Pointer.PlaceIn(Owner.Parent!) is not { } place)
            return;
        Owner.LocalPosition = _target = place with { Z = Owner.LocalPosition.Z };
        Enabled = _driven = true;
    }

    /// <summary>Lets a card that was let go glide back to its place.</summary>
    public override void Update()
    {
        if (_driven)
            return;
        Owner.LocalPosition = Vector3.Lerp(Owner.LocalPosition, _target, Maths.PartGone(12f, Clock.UnscaledDelta));
        if (Vector3.DistanceSquared(Owner.LocalPosition, _target) < 0.001f)
            Enabled = false;
    }

    /// <summary>Lets the picture fly on a curve into the workshop. The card is back in its place at once, as most players make several of a kind.</summary>
    public void FlyIn()
    {
        var picture = Instantiate(Icon!.Owner, Owner.Parent);
        picture.LocalPosition = Owner.LocalPosition;
        new Sequence(picture)
            .Insert(0f, Tween.Path(picture, WayToWorkshop(picture), 0.5f).With(Ease.Linear))
            .Insert(0.05f, Tween.Scale(picture, picture.LocalScale / 2f, 0.45f).With(Ease.InQuad))
            .Then(() => Destroy(picture));
        (Owner.LocalPosition, Enabled) = (_oldPosition, false);
        ShowCraftArrow?.Invoke(false);
    }

    /// <summary>Two points of the way: a bend past the corner between here and the middle of the screen, and that middle.</summary>
    internal static Vector3[] WayToWorkshop(SceneObject from)
    {
        var (place, middle) = (from.Position, Camera.Showing(from.Layer)!.ViewportToWorld(new Vector3(0.5f, 0.5f, 0f)));
        var bend = Vector3.Lerp(new Vector3(middle.X, place.Y, place.Z), new Vector3(place.X, middle.Y, place.Z), 0.3f);
        return [from.Parent!.ToLocal(bend), from.Parent.ToLocal(middle with { Z = place.Z })];
    }

    private void Dropped()
    {
        (_target, _driven, Enabled) = (_oldPosition, false, true);
        if (_item!.purchaseCosts is null || _dialog.Alive() is not { } dialog)
            return;
        if (IsLocked)
        {
            var opens = VLoc.T2("Dialogs", "Crafting_UnlockLevel", "level", _item.levelUnlock);
            ToasterHelper.ShowInfoToaster($"{_item.GetItemTitle()}   {opens}", LockedNoticeSeconds, customIcon: _item.icon ?? "");
            return;
        }
        if (!IsOverWorkshop())
        {
            if (CraftingDialog.IsLessonActive)
                ShowCraftArrow?.Invoke(true);
            // The first tap only looks at the recipe.
            if (_wasChosen && Pointer.IsStill)
                CraftingDialog.TellHowToCraft();
            return;
        }
        if (!dialog.CheckQueueAvailable())
            dialog.ShowQueueFullToaster();
        else if (!dialog.CheckAllIngredients())
            WQGameNotifications.RaiseCraftingIngredient(success: false);
        else
        {
            WQGameNotifications.RaiseCraftingIngredient(success: true);
            FlyIn();
        }
    }

    private static bool IsOverWorkshop()
    {
        // In a narrow window some cards lie before the workshop themselves.
        if (Pointer.IsStill)
            return false;
        var offset = Pointer.Position / new Vector2(Screen.Width, Screen.Height) - new Vector2(0.5f);
        return offset.Length() <= WorkshopReach
            || Pointer.TouchCamera is { } camera
                && Rays.All(camera.ScreenToRay(Pointer.Position), camera.Mask).Exists(static hit => hit.Collider.Owner.Name == "Queue");
    }
}
