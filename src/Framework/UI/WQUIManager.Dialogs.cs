namespace Shopvane;

public partial class WQUIManager
{
    private static readonly Color Dimmer = Color.Parse("#2B1B0E").WithAlpha(0.55f);

    private const float DimSeconds = 0.15f;

    /// <summary>Makes scrims larger than the window: when that changes its shape, there must be no strip that is bright and lets touches through.</summary>
    private static readonly Vector3 BeyondWindow = new(2000f, 2000f, 0f);

    private readonly List<WQDialog> _openDialogs = [];
    private readonly List<QueuedDialog> _queuedDialogs = [];

    /// <summary>The template of the shop.</summary>
    public WQDialog? ShopDialog;

    /// <summary>The template of a small game to pass the time.</summary>
    public WQDialog? snakeUI;

    /// <summary>The name of a component. A dialog that has it stays open when all are closed.</summary>
    public string notCloses = "SuperMarket";

    /// <summary>The number of dialogs that were opened and not removed yet. The market is one of them while the player is there.</summary>
    public int ActiveDialogCount { get; set; }

    /// <summary>Whether a dialog wants an answer before the player can go on. A notice that lets touches through doesn't.</summary>
    public bool IsPlayStopped => _openDialogs.Exists(static d => !d.IgnoreOpen && (d.isModal || !d.letTouchFallThrough));

    /// <summary>Whether there is an open dialog that isn't about to close.</summary>
    public bool HasOpenWindow => TopWindow is not null;

    /// <summary>The newest open dialog that isn't about to close. The market itself doesn't count as one.</summary>
    public WQDialog? TopWindow => _openDialogs.FindLast(static d => d is { IgnoreOpen: false, IsClosing: false });

    /// <summary>Opens the dialog that belongs to a component class.</summary>
    public T? OpenCustomDialog<T>() where T : Component
    {
        if (!DoesCustomDialogTemplateExist<T>())
        {
            Log.Error($"Can't find the Dialog {typeof(T).Name}");
            return null;
        }
        return OpenDialog(GetCustomDialogTemplate<T>())?.Get<T>();
    }

    public void OpenCustomDialogInQueue<T>(Action<SceneObject>? callback = null) where T : Component
    {
        if (!DoesCustomDialogTemplateExist<T>())
            return;
        if (GetCustomDialogTemplate<T>() is { } template)
            QueueDialog(template, callback);
        else
            Log.Error($"Can't open the Dialog {typeof(T).Name}");
    }

    public SceneObject? OpenDialogByName(string name) => name.Length == 0 ? null : OpenDialog(GetCustomDialogTemplate(name));

    public SceneObject? OpenShopDialog() => OpenDialog(ShopDialog);

    public SceneObject? OpenSnakeUI() => OpenDialog(snakeUI);

    public void QueueDialog(WQDialog? template, Action<SceneObject>? callback = null)
    {
        _queuedDialogs.Add(new QueuedDialog(template, callback));
        CycleQueue();
    }

    public void QueueOrOpenDialog(WQDialog? template, bool isQueued, Action<SceneObject>? callback = null)
    {
        if (isQueued)
            QueueDialog(template, callback);
        else if (OpenDialog(template) is { } spawned)
            callback?.Invoke(spawned);
    }

    public WQDialog? GetCustomDialogTemplate<T>() where T : Component => FindDialogWith(typeof(T).Name);

    public bool DoesCustomDialogTemplateExist<T>() where T : Component => templateNameFromComponentType.ContainsKey(typeof(T).Name);

    /// <summary>The dialog template with a component of this class on its root; null if the game has no such dialog.</summary>
    public WQDialog? FindDialogWith(string component) =>
        templateNameFromComponentType.TryGetValue(component, out var path) ? Assets.Load<WQDialog>(path) : null;

    /// <summary>The first template of this name. The folders before it can be left out.</summary>
    public WQDialog? GetCustomDialogTemplate(string name) =>
        CustomDialogTemplates.Find(path => ("/" + path).EndsWith("/" + name, StringComparison.OrdinalIgnoreCase)) is { } found
            ? Assets.Load<WQDialog>(found)
            : null;

    public static void CloseDialog(SceneObject? dialog, bool isCancel = false, bool immediately = false) =>
        dialog?.Get<WQDialog>()?.CloseDialog(isCancel, immediately);

    /// <summary>Closes all dialogs, the newest first, except for one that must stay.</summary>
    public void CloseAllDialogs(bool immediately)
    {
        for (var i = _openDialogs.Count - 1; i >= 0; i--)
            if (i < _openDialogs.Count && _openDialogs[i].Owner.Get(notCloses) == null)
                _openDialogs[i].CloseDialog(isCancel: false, immediately);
    }

    public bool AnyOpenDialogs() => _openDialogs.Exists(d => !d.IgnoreOpen);

    /// <summary>A copy of the list of open dialogs, the newest last.</summary>
    public WQDialog[] GetOpenDialogs() => [.. _openDialogs];

    /// <summary>The list of open dialogs itself, which changes as they come and go; null when it is empty.</summary>
    public IReadOnlyList<WQDialog>? GetOpenedDialogs() => _openDialogs.Count == 0 ? null : _openDialogs;

    /// <summary>Ends every close: calls back, and destroys the dialog.</summary>
    public void RemoveDialog(WQDialog dialog, bool isCancel)
    {
        dialog.CloseDelegate?.Invoke();
        if (isCancel)
            dialog.CancelDelegate?.Invoke();
        ActiveDialogCount--;
        CycleQueue();
        if (ActiveDialogCount < 1 && CurrentHud != null)
            WQEngineNotifications.RaiseUIFrozen(false);
        _openDialogs.Remove(dialog);
        AdjustAllDialogDepths();
        WQEngineNotifications.RaiseUICloseDialog(dialog.dialogIdentifier);
        Destroy(dialog.dialogContainer.Alive() ?? dialog.Owner);
    }

    /// <summary>Puts the newest dialog nearest to the camera, and each older one behind everything that the newer ones hold.</summary>
    public void AdjustAllDialogDepths()
    {
        var offset = 0f;
        for (var i = _openDialogs.Count - 1; i >= 0; i--)
        {
            var dialog = _openDialogs[i];
            var (min, max) = GetLocalZRange(dialog.Owner);
            if (i < _openDialogs.Count - 1)
                offset += max - min;
            SetDialogDepth(dialog, offset, max);
            offset += 100f;
        }
    }

    /// <summary>Sets how far back a dialog is, and puts its scrim behind everything in it.</summary>
    public static void SetDialogDepth(WQDialog dialog, float depth, float maxZ)
    {
        if (dialog.dialogContainer.Alive() is { } container)
            container.LocalPosition = container.LocalPosition with { Z = depth };
        if (dialog.dialogScrim.Alive() is { } scrim)
            scrim.LocalPosition = scrim.LocalPosition with { Z = maxZ + 10f };
    }

    /// <summary>The nearest and the farthest depth of an object and everything below it, in the world.</summary>
    public static (float Min, float Max) GetAbsoluteZRange(SceneObject o)
    {
        var (min, max) = (o.Position.Z, o.Position.Z);
        foreach (var child in o.Children)
        {
            var (low, high) = GetAbsoluteZRange(child);
            (min, max) = (MathF.Min(min, low), MathF.Max(max, high));
        }
        return (min, max);
    }

    public static (float Min, float Max) GetLocalZRange(SceneObject o)
    {
        var (min, max) = (o.LocalPosition.Z, o.LocalPosition.Z);
        foreach (var child in o.Children)
        {
            var (low, high) = GetLocalZRange(child);
            min = MathF.Min(min, low * o.LocalScale.Z);
            max = MathF.Max(max, high * o.LocalScale.Z);
        }
        return (min, max);
    }

    /// <summary>Makes only the newest dialog dim what is behind it, however many are open.</summary>
    public void DimOnce()
    {
        var isDimmed = false;
        for (var i = _openDialogs.Count - 1; i >= 0; i--)
        {
            if (_openDialogs[i].ModalDimmer.Alive() is not { } dimmer)
                continue;
            var dims = !isDimmed && !_openDialogs[i].IsClosing;
            isDimmed |= dims;
            Tween.Alpha(dimmer, dims ? Dimmer.A : 0f, DimSeconds).InRealTime();
        }
    }

    /// <summary>Adds a collider that catches every touch beside the dialog.</summary>
    public static BoxCollider AddFullScreenCollider(WQDialog dialog)
    {
        var scrim = dialog.dialogScrim!;
        if (scrim.Get<BoxCollider>() is { } there)
            return there;
        var box = scrim.Add<BoxCollider>();
        box.size = FullScreenDimensions with { Z = 0f } + BeyondWindow;
        box.center = new Vector3(0f, 0f, 0.02f);
        return box;
    }

    public static WQDismissDialogOnTap AddDismissDialogOnTap(SceneObject scrim, SceneObject dialogObject, WQDialog dialog)
    {
        var tap = scrim.Add<WQDismissDialogOnTap>();
        (tap.Dialog, tap.WQDialog) = (dialogObject, dialog);
        return tap;
    }

    /// <summary>Opens the dialogs that wait, if it is their turn.</summary>
    public void CycleQueue()
    {
        // A template that could not be loaded must not hold up those behind it.
        while (_queuedDialogs.Count > 0 && ActiveDialogCount <= 0)
        {
            var next = _queuedDialogs[0];
            _queuedDialogs.RemoveAt(0);
            if (OpenDialog(next.Template) is { } spawned)
                next.Callback?.Invoke(spawned);
        }
    }

    public SceneObject? OpenDialog(WQDialog? template)
    {
        if (template == null)
            return null;
        var parent = (template.isSuperMarket ? _basePanel : _OtherDialogPanel)!.Owner;
        var container = new SceneObject("", parent);
        container.Add<Panel>();
        var size = container.Add<FitsWindow>();
        size.width = template.hitZone.X + 2f * MathF.Abs(template.hitZoneOffset.X);
        // Dialogs at a side of the window slide to a place that depends on this.
        size.Fit();
        var scrim = new SceneObject("", container) { LocalPosition = new Vector3(0f, 0f, 10f) };
        var dialog = Instantiate(template, container, d =>
        {
            d.Owner.LocalPosition = Vector3.Zero;
            UIHelper.MoveToLayer(d.Owner, parent.Layer);
            (d.dialogContainer, d.dialogScrim) = (container, scrim);
        });
        container.Name = dialog.Owner.Name + " (Dialog Container)";
        scrim.Name = dialog.Owner.Name + " (Dialog Scrim)";
        if (dialog.AnimateOnFocusOutside)
            (dialog.AnimateOnClose, dialog.DismissOnFocusOutside) = (true, false);

        if (dialog.hitZone != Vector2.Zero)
        {
            var zone = dialog.Owner.Add<BoxCollider>();
            zone.size = new Vector3(dialog.hitZone, 0f);
            zone.center = new Vector3(dialog.hitZoneOffset, 0.01f);
        }
        if (template.isModal || template.DismissOnFocusOutside || template.AnimateOnFocusOutside)
            AddScrim(template, dialog, scrim);

        _openDialogs.Add(dialog);
        Pointer.NoteChange();
        Pointer.NoteNews(container);
        AdjustAllDialogDepths();
        DimOnce();
        dialog.OpenDialog();
        if (ActiveDialogCount++ == 0 && CurrentHud != null)
            WQEngineNotifications.RaiseUIFrozen(true);
        WQEngineNotifications.RaiseUIOpenDialog(dialog.dialogIdentifier);
        return dialog.Owner;
    }

    private static void AddScrim(WQDialog template, WQDialog dialog, SceneObject scrim)
    {
        AddFullScreenCollider(dialog);
        if (template.isModal)
        {
            var dimmer = new SceneObject("Dimmer", scrim)
            {
                LocalPosition = new Vector3(0f, 0f, -9.99f),
                LocalScale = FullScreenDimensions with { Z = 1f } + BeyondWindow,
            };
            dialog.ModalDimmer = dimmer.Add<ColorBox>();
            dialog.ModalDimmer.color = Dimmer.WithAlpha(0f);
        }
        if (!dialog.DismissOnFocusOutside && !dialog.AnimateOnFocusOutside)
            return;
        AddDismissDialogOnTap(scrim, dialog.Owner, dialog).isStrict = dialog.letTouchFallThrough;
        if (dialog.letTouchFallThrough)
            scrim.Add<FallThrough>();
    }
}
