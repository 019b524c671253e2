namespace Shopvane;

public delegate void UIDialogHandler(SceneObject dialog, bool isSlide);

/// <summary>
/// The component that every dialog template has. It tells how the dialog opens and closes, what a tap outside does, and how much room the dialog takes.
/// </summary>
public class WQDialog : Component
{
    private const float FullWidth = 1306f, FullHeight = 768f;

    private static readonly Vector3 Tiny = new(0.01f);

    public string dialogIdentifier = "DefaultDialog";
    public bool isModal = true;
    public bool letTouchFallThrough;
    public bool AnimateOnOpen;
    public bool AnimateOnClose;
    public bool AnimateOnFocusOutside;
    public bool DismissOnFocusOutside;

    /// <summary>The size of the dialog. A tap beyond it is outside.</summary>
    public Vector2 hitZone = Vector2.One;

    public Vector2 hitZoneOffset;

    public bool overrideDefaultOpenTransitionSettings;
    public Ease openEaseType = Ease.OutBack;
    public float openDuration = 0.5f;
    public UIScreenAnchor OpenStartScreenAnchor;
    public UIScreenAnchor OpenEndScreenAnchor;
    public UITransitionStyle OpenTransitionStyle;
    public bool overrideDefaultCloseTransitionSettings;
    public Ease closeEaseType = Ease.OutBack;
    public float closeDuration = 0.5f;
    public UIScreenAnchor CloseEndScreenAnchor;
    public UITransitionStyle CloseTransitionStyle;

    [Runtime]
    public SceneObject? dialogContainer;

    [Runtime]
    public SceneObject? dialogScrim;

    public bool OpenSound = true;

    /// <summary>For a dialog that comes from the bottom, the size that it was designed with: on small screens it is placed a little lower.</summary>
    public float with, height;

    /// <summary>Sounds for opening; a random one is played.</summary>
    public string[] OpenSoundName = [];

    /// <summary>For a dialog with buttons along its lower edge: how far below its upper edge notices are shown, in UI units.</summary>
    public float noticeGap;

    /// <summary>Whether its title is so low that notices can keep their usual place above it.</summary>
    public bool leavesTopFree;

    public float delayShowTime = 3f;
    public List<SceneObject> delayShowObjList = [];

    /// <summary>Whether it is in the market's own layer, and not in front of it.</summary>
    public bool isSuperMarket;

    /// <summary>Whether a tap outside never closes it.</summary>
    [Authored]
    private bool ismerchant;

    /// <summary>Gets the action that hides delayed objects for a while, and decides whether to call it.</summary>
    public static Action<Action>? DelayShowObj;

    public static event UIDialogHandler? DialogOpening;

    public static event UIDialogHandler? DialogClosing;

    public static event Action? DialogFinishOpening;

    /// <summary>The side of the window where the dialog is, and the size that the window had then.</summary>
    private UIScreenAnchor side;
    private (int Width, int Height, float Scale) window;

    public event Action? DismissedOnTap;

    public bool isMerchant
    {
        get => ismerchant;
        set => ismerchant = value;
    }

    /// <summary>Called at the end of every close.</summary>
    public Action? CloseDelegate { get; set; }

    /// <summary>Called as well if the player has cancelled.</summary>
    public Action? CancelDelegate { get; set; }

    /// <summary>Whether it doesn't count as an open dialog.</summary>
    public bool IgnoreOpen { get; set; }

    public ColorBox? ModalDimmer { get; set; }

    /// <summary>Whether it is closing, and takes no more touches.</summary>
    public bool IsClosing { get; private set; }

    /// <summary>Keeps a dialog that is at a side of the window there when the window changes.</summary>
    public override void Update()
    {
        var now = (Screen.Width, Screen.Height, Owner.Parent?.WorldScale.X ?? 1f);
        if (now == window)
            return;
        if (window != default && side != UIScreenAnchor.None && !IsClosing)
            MoveTo(Owner, Place(Owner, side, null, side == UIScreenAnchor.Bottom ? ShiftFromBottom(this) : Vector3.Zero));
        window = now;
    }

    public void OpenDialog()
    {
        if (AnimateOnOpen)
        {
            Get<Animation>()?.Play(dialogIdentifier + "_In");
            (overrideDefaultOpenTransitionSettings, openEaseType, openDuration) = (true, Ease.Linear, 0f);
        }
        var manager = WQUIManager.Instance!;
        var style = OpenTransitionStyle == UITransitionStyle.Default ? manager.DialogOpenTransition : OpenTransitionStyle;
        side = OpenEndScreenAnchor == UIScreenAnchor.Default ? manager.DialogOpenEndScreenAnchor : OpenEndScreenAnchor;
        TweenIn(Owner, style, OpenStartScreenAnchor == UIScreenAnchor.Default ? manager.DialogOpenStartScreenAnchor : OpenStartScreenAnchor, side);
        if (OpenSound)
            DialogOpening?.Invoke(Owner, style == UITransitionStyle.Slide);
        if (OpenSoundName.Length > 0)
            Sound.PlayOnce(Assets.Load<SoundClip>("Sounds/" + Rng.Pick(OpenSoundName)));
        DelayShowObj?.Invoke(DelayShowObjList);
    }

    /// <summary>Closes the dialog. For buttons in templates.</summary>
    [Callable]
    public void Close() => WQUIManager.CloseDialog(Owner);

    /// <summary>Begins to close, which can't be stopped.</summary>
    public void CloseDialog(bool isCancel = false, bool immediately = false)
    {
        WQToaster.DismissEarlierToasters();
        WQTooltip.DismissAllTooltips();
        if (IsClosing)
            return;
        IsClosing = true;
        Pointer.NoteChange();
        DisableDialog();
        Owner.SendMessage("OnDialogClosing");
        var manager = WQUIManager.Instance!;
        var style = CloseTransitionStyle == UITransitionStyle.Default ? manager.DialogCloseTransition : CloseTransitionStyle;
        DialogClosing?.Invoke(Owner, style == UITransitionStyle.Slide);
        manager.DimOnce();
        if (immediately)
            manager.RemoveDialog(this, isCancel);
        else if (AnimateOnClose)
            Routines.Run(manager.Owner, CloseAnimated(isCancel));
        else
            TweenOut(Owner, style, CloseEndScreenAnchor == UIScreenAnchor.Default ? manager.DialogCloseEndScreenAnchor : CloseEndScreenAnchor)
                .Then(() => manager.RemoveDialog(this, isCancel));
    }

    /// <summary>Keeps all parts of the dialog from reacting to touches.</summary>
    public void DisableDialog()
    {
        if (dialogScrim.Alive()?.Get<Collider>() is { } scrim)
            scrim.Enabled = false;
        foreach (var collider in Owner.GetAllInChildren<Collider>())
            collider.Enabled = false;
    }

    public void OnDismissOnTap() => DismissedOnTap?.Invoke();

    /// <summary>Hides the objects that should only appear after a while.</summary>
    public void DelayShowObjList()
    {
        if (delayShowObjList.Count == 0)
            return;
        foreach (var o in delayShowObjList)
            o.Active = false;
        StartRoutine(ShowLater());

        IEnumerator ShowLater()
        {
            yield return Wait.Seconds(delayShowTime);
            foreach (var o in delayShowObjList)
                o.Active = true;
        }
    }

    /// <summary>Pops up any object of the interface in its place.</summary>
    public static Tween TweenIn(SceneObject target) => TweenIn(target, UITransitionStyle.Zoom, UIScreenAnchor.None, UIScreenAnchor.None);

    public static Tween TweenOut(SceneObject target) => TweenOut(target, UITransitionStyle.Zoom, UIScreenAnchor.None);

    public static Tween TweenOut(SceneObject target, UITransitionStyle style, UIScreenAnchor end)
    {
        var manager = WQUIManager.Instance!;
        var dialog = target.Get<WQDialog>();
        var own = dialog is { overrideDefaultCloseTransitionSettings: true };
        var (ease, seconds) = own ? (dialog!.closeEaseType, dialog.closeDuration) : (manager.DialogCloseEase, manager.DialogCloseDuration);
        if (end != UIScreenAnchor.None)
            SlideTo(target, Place(target, end, dialog), seconds, ease);
        return Tween.Scale(target, style == UITransitionStyle.Zoom ? Tiny : target.LocalScale, seconds).With(ease).InRealTime();
    }

    private static Tween TweenIn(SceneObject target, UITransitionStyle style, UIScreenAnchor start, UIScreenAnchor end)
    {
        var manager = WQUIManager.Instance!;
        var dialog = target.Get<WQDialog>();
        var own = dialog is { overrideDefaultOpenTransitionSettings: true };
        var (ease, seconds) = own ? (dialog!.openEaseType, dialog.openDuration) : (manager.DialogOpenEase, manager.DialogOpenDuration);
        var shift = start == UIScreenAnchor.Bottom && dialog != null ? ShiftFromBottom(dialog) : Vector3.Zero;
        if (start != UIScreenAnchor.None)
            MoveTo(target, Place(target, start, dialog, shift));
        if (end != UIScreenAnchor.None)
            SlideTo(target, Place(target, end, null, shift), seconds, ease);
        if (style == UITransitionStyle.Zoom)
            target.LocalScale = Tiny;
        return Tween.Scale(target, Vector3.One, seconds).With(ease).InRealTime().Then(() => DialogFinishOpening?.Invoke());
    }

    /// <summary>The position at a side of the screen. With a dialog, the position just beyond that side, where the dialog can't be seen.</summary>
    private static Vector3 Place(SceneObject target, UIScreenAnchor anchor, WQDialog? dialog, Vector3 shift = default)
    {
        var offset = Vector3.Zero;
        if (dialog != null)
        {
            var half = dialog.hitZone / 2f;
            offset = anchor switch
            {
                UIScreenAnchor.Top => new Vector3(0f, half.Y + dialog.hitZoneOffset.Y, 0f),
                UIScreenAnchor.Right => new Vector3(half.X - dialog.hitZoneOffset.X, 0f, 0f),
                UIScreenAnchor.Bottom => new Vector3(0f, -half.Y - dialog.hitZoneOffset.Y, 0f),
                UIScreenAnchor.Left => new Vector3(-half.X - dialog.hitZoneOffset.X, 0f, 0f),
                _ => Vector3.Zero,
            };
        }
        var isFixed = target.Layer.Name == "MarketHud";
        return WQUIManager.Instance!.GetWorldPositionForScreenAnchor(anchor, (offset + shift) * Screen.PixelsPerUnit, isFixed);
    }

    private static Vector3 ShiftFromBottom(WQDialog dialog)
    {
        var screen = WQUIManager.FullScreenDimensions;
        var missing = 1f - MathF.Min(screen.X / FullWidth, screen.Y / FullHeight);
        return new Vector3(missing * dialog.with / -4.8f, missing * dialog.height / -3f, 0f);
    }

    private static void MoveTo(SceneObject target, Vector3 place) => target.Position = place with { Z = target.Position.Z };

    private static void SlideTo(SceneObject target, Vector3 place, float seconds, Ease ease) =>
        Tween.Position(target, target.Parent!.ToLocal(place) with { Z = target.LocalPosition.Z }, seconds).With(ease).InRealTime();

    private IEnumerator CloseAnimated(bool isCancel)
    {
        if (Get<Animation>() is { } animation && animation[dialogIdentifier + "_Out"] is { } clip)
        {
            animation.Play(clip.Name);
            yield return Wait.RealSeconds(clip.Length);
        }
        WQUIManager.Instance!.RemoveDialog(this, isCancel);
    }
}
