namespace Shopvane;

/// <summary>A decoration that was put up. Holding a finger on it picks it up; the player can then move it or put it back into storage.</summary>
public class DecorateItem : Component
{
    private const string PanelPath = "supermarket/decoration/placement";
    private const float HoldSeconds = 0.8f, PanelDistance = -300f;

    /// <summary>Puts the tap areas of floors and walls further back, so that whatever lies or hangs on them gets the tap.</summary>
    private static readonly Vector3 Behind = new(0f, 0f, 5f);

    /// <summary>The drawing depth of each kind. Floors lie under everything; standing decorations are drawn among the customers.</summary>
    private static readonly int[] Depths = [-88, -79, -78, 0];

    public Sprite icon;
    public BoxCollider boxCollider;

    [Runtime] public MarketDecorateConf decorateConf;

    /// <summary>The place where the decoration is now, and the one where it was saved.</summary>
    private int place, savedPlace;

    private bool isPressed;
    private float held;
    private DecoratePlacement? placement;

    private static MarketDecorationSetting Setting => MarketDecorationSetting.Instance!;

    public void Populate(MarketDecorateConf conf, int containerID)
    {
        decorateConf = conf;
        place = savedPlace = containerID;
        if (conf.kind == (int)DecorateType.Baijian)
            Owner.GetOrAdd<Stands>();
        Show(icon, conf, place);
        boxCollider.center = icon.Owner.LocalPosition + ((DecorateType)conf.kind is DecorateType.Floor or DecorateType.Wall ? Behind : Vector3.Zero);
        boxCollider.size = icon.Owner.LocalScale with { Z = 0f };
    }

    /// <summary>Sets up a picture the way the decoration looks in this place.</summary>
    public static void Show(Sprite icon, MarketDecorateConf conf, int place)
    {
        icon.SetSprite(conf.icon, keepOldScale: true);
        icon.depth = Depths[conf.kind];
        icon.mirrored = (DecorateType)conf.kind is DecorateType.Wall or DecorateType.Guajian
            && MarketDecorationSetting.GetDirByContainerID(place, (DecorateType)conf.kind) < 0;
        icon.Owner.LocalPosition = Vector(conf.localPosition);
        icon.Owner.LocalScale = Vector(conf.localScale);
    }

    public override void Start()
    {
        MarketNotifications.EnterPlacement += OnPlacement;
        MarketNotifications.DecorateEditorMode += OnEditorMode;
        MarketNotifications.EditorMove += OnEditorMove;
    }

    public override void OnDestroy()
    {
        MarketNotifications.EnterPlacement -= OnPlacement;
        MarketNotifications.DecorateEditorMode -= OnEditorMode;
        MarketNotifications.EditorMove -= OnEditorMove;
        if (placement == null)
            return;
        Destroy(placement.Owner);
        SuperMarket.handleGesture = true;
    }

    /// <summary>Does what a tap on the floor does. For a decoration that can be picked up, a notice says how.</summary>
    [Callable]
    public void OnClick()
    {
        MarketNotifications.RaiseClickNewOperation();
        if (placement == null && !MarketHud.isVisitMode && (DecorateType)decorateConf.kind is DecorateType.Guajian or DecorateType.Baijian)
            MarketShelf.QuietNotice("ZDecorateHold", decorateConf.name);
    }

    [Callable]
    public void OnPress(bool pressed)
    {
        (isPressed, held) = (pressed, 0f);
        if (placement != null)
            SuperMarket.handleGesture = !pressed;
    }

    [Callable]
    public void OnDrag(Vector2 delta)
    {
        if (Pointer.IsStill || placement == null || Setting.Nearest(decorateConf.kind) is var nearest && nearest == place)
            return;
        MoveTo(nearest);
        placement.UpdateMsg(Owner.Parent!.Children.Count == 1);
    }

    public override void Update()
    {
        if (!isPressed || !Pointer.IsStill || placement != null || MarketHud.isVisitMode || (held += Clock.Delta) < HoldSeconds)
            return;
        held = 0f;
        placement = UIHelper.AddChild(Setting.Owner, Assets.Load<SceneObject>(PanelPath)!).Get<DecoratePlacement>()!;
        placement.SetUp(Keep, Cancel, Store);
        MoveTo(place);
        SuperMarket.handleGesture = false;
        MarketNotifications.RaiseEnterPlacement(true, this);
    }

    /// <summary>Puts the decoration back to where the player picked it up.</summary>
    public void Cancel()
    {
        MoveTo(savedPlace);
        PutDown();
    }

    private void Keep()
    {
        MarketDecorationSetting.ClearDecorateData(decorateConf.kind, savedPlace);
        MarketDecorationSetting.SaveDecorateData(decorateConf.kind, place, decorateConf.id);
        savedPlace = place;
        PutDown();
    }

    private void Store()
    {
        SuperMarketMgr.Instance.DecorateBackStorage(decorateConf, savedPlace);
        WQGameManager.RequestSaveUserBlob();
        PutDown();
        DestroyNow(Owner);
        Setting.FitWindows();
    }

    private void PutDown()
    {
        Destroy(placement!.Owner);
        placement = null;
        Pointer.NoteChange();
        SuperMarket.handleGesture = true;
        MarketNotifications.RaiseEnterPlacement(false, this);
    }

    private void MoveTo(int newPlace)
    {
        place = newPlace;
        var container = Setting.PlaceOf(decorateConf.kind, place);
        Owner.SetParent(container, keepWorldPose: false);
        Show(icon, decorateConf, place);
        Setting.FitWindows();
        placement!.Owner.LocalPosition = container.LocalPosition + new Vector3(0f, 0f, PanelDistance);
    }

    private void OnPlacement(bool isEnter, DecorateItem item)
    {
        if (isEnter && item != this && placement != null)
            Cancel();
    }

    private void OnEditorMode(bool isEditor)
    {
        if (isEditor && placement != null)
            Cancel();
        boxCollider.Enabled = !isEditor;
        if (!isEditor)
            icon.Owner.Active = true;
    }

    /// <summary>Hides this decoration while the editing mode shows another one in its place.</summary>
    private void OnEditorMove(int containerID) =>
        icon.Owner.Active = MarketDecorationSetting.Instance?.m_DecorateConf?.kind != decorateConf.kind || containerID != place;

    private static Vector3 Vector(string? text) =>
        (text ?? "").Split(',') is [var x, var y, var z] ? new Vector3(XMLNode.ToInt(x), XMLNode.ToInt(y), XMLNode.ToInt(z)) : Vector3.Zero;
}
