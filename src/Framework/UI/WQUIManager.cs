namespace Shopvane;

/// <summary>
/// Owns the UI layer: opens, stacks, queues and closes dialogs, switches the HUD of each game state, and finds pictures by name.
/// </summary>
public partial class WQUIManager : Component
{
    private static WQUIManager? m_instance;

    [Authored]
    private Panel? _basePanel;

    [Authored]
    private Panel? _OtherDialogPanel;

    private Camera? _hudCamera;

    public Ease DialogOpenEase = Ease.InBounce;
    public UITransitionStyle DialogOpenTransition = UITransitionStyle.Zoom;
    public UIScreenAnchor DialogOpenStartScreenAnchor = UIScreenAnchor.Center;
    public UIScreenAnchor DialogOpenEndScreenAnchor = UIScreenAnchor.Center;
    public float DialogOpenDuration = 1f;
    public Ease DialogCloseEase = Ease.InBounce;
    public UITransitionStyle DialogCloseTransition = UITransitionStyle.Zoom;
    public UIScreenAnchor DialogCloseEndScreenAnchor = UIScreenAnchor.Center;
    public float DialogCloseDuration = 1f;

    public float DooberAutoCollectTime = 5f;
    public float DooberSize = 60f;

    /// <summary>A large reward falls in one piece, but delays the next one as several pickups would: at most this many.</summary>
    public int maxDooberPackages = 20;

    [Runtime]
    public List<Atlas> Atlases = [];

    [Runtime]
    public List<string> CustomDialogTemplates = [];

    [Runtime]
    public Dictionary<string, string> templateNameFromComponentType = [];

    /// <summary>The camera of the fixed UI. It shows dialogs and the market's HUD.</summary>
    public Camera? markethudCamera;

    /// <summary>Found in the scene when it is first asked for.</summary>
    public static WQUIManager? Instance => m_instance != null ? m_instance : m_instance = SceneObject.FindFirst<WQUIManager>();

    public Camera? HudCamera => _hudCamera;

    /// <summary>The screen's size in UI units.</summary>
    public static Vector3 FullScreenDimensions => new(Screen.UnitWidth, Screen.UnitHeight, 1f);

    public static Vector3 ScreenCenter => new(Screen.Width / 2f, Screen.Height / 2f, 0f);

    public override void Awake()
    {
        _basePanel ??= Get<Panel>();
        _hudCamera = SceneObject.FindAll<Camera>().Find(c => (c.Mask & Owner.Layer.Mask) != 0);
        Atlases.Clear();
        CustomDialogTemplates.Clear();
        foreach (var record in WQProtoDatabase.GetTopLevelMultiscopeEntries<ProtoUIManagerData>("WQUIManagerListInfo"))
            ReadLists(record);
    }

    public Atlas? GetAtlasForSpriteName(string spriteName, string? preferredAtlasName = null)
    {
        Atlas? found = null;
        foreach (var atlas in Atlases)
        {
            if (atlas[spriteName] is null)
                continue;
            if (string.IsNullOrEmpty(preferredAtlasName))
                return atlas;
            if (found == null || atlas.AssetPath == preferredAtlasName)
                found = atlas;
        }
        return found;
    }

    public Atlas? GetAtlasForSpriteNameNew(string spriteName, string preferredAtlasName) =>
        Atlases.FindLast(a => a.AssetPath == preferredAtlasName && a[spriteName] is not null);

    public AtlasSprite? GetSpriteWithName(string spriteName) => GetAtlasForSpriteName(spriteName)?[spriteName];

    /// <summary>Makes a copy of a template on the template's own layer, or an empty object without one.</summary>
    public SceneObject CreateUIElement(SceneObject? template)
    {
        if (template == null)
            return new SceneObject("UIElement", _basePanel!.Owner);
        return Instantiate(template, template.Layer.Name == "MarketHud" ? _OtherDialogPanel!.Owner : _basePanel!.Owner);
    }

    public T? CreateUIElement<T>(SceneObject? template) where T : Component => CreateUIElement(template).Get<T>();

    /// <param name="anchor">The side; Default and None stand for the lower left corner.</param>
    /// <param name="offset">An offset in pixels.</param>
    /// <param name="isToaster">Whether the position is for the camera of the fixed UI.</param>
    public Vector3 GetWorldPositionForScreenAnchor(UIScreenAnchor anchor, Vector3 offset = default, bool isToaster = false)
    {
        var center = ScreenCenter;
        var point = anchor switch
        {
            UIScreenAnchor.Center => center,
            UIScreenAnchor.Top => center with { Y = Screen.Height },
            UIScreenAnchor.Right => center with { X = Screen.Width },
            UIScreenAnchor.Bottom => center with { Y = 0f },
            UIScreenAnchor.Left => center with { X = 0f },
            _ => Vector3.Zero,
        };
        var camera = isToaster ? markethudCamera : _hudCamera;
        return camera == null ? Vector3.Zero : camera.ScreenToWorld(point + offset);
    }

    public static bool isPad() => Screen.Height > 720 && Screen.Height / (float)Screen.Width > 0.7f;

    public static bool isWideScreen() => Screen.Height / (float)Screen.Width <= 0.5f;

    /// <summary>Turns touches on widgets on or off.</summary>
    public static void ToggleUITouch(bool isEnable) => Pointer.IsEnabled = isEnable;

    private void ReadLists(ProtoUIManagerData record)
    {
        foreach (var path in record.atlasPrefabs ?? [])
            if (Assets.Load<Atlas>(path) is { } atlas && !Atlases.Contains(atlas))
                Atlases.Add(atlas);
        foreach (var path in record.dialogPrefabs ?? [])
            if (!CustomDialogTemplates.Contains(path))
                CustomDialogTemplates.Add(path);
        foreach (var (type, path) in record.prefabNameFromComponentType ?? [])
            templateNameFromComponentType.TryAdd(type, path);
    }
}
