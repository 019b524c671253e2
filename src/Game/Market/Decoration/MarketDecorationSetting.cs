namespace Shopvane;

/// <summary>The hall's places for decorations, what stands in them, and the mode in which the player fills them.</summary>
public partial class MarketDecorationSetting : Component
{
    private const string ItemPath = "supermarket/decoration/item", SpotPath = "supermarket/decoration/spot";
    private const string WindowPicture = "wall-back-window";
    private const int Kinds = 4;
    private const float FrontWall = 6f, TileWidth = 128f, TileHeight = 64f, WallHeight = 152f, HookHeight = 118f, BesideTill = 225f, BesideDoor = -100f;

    /// <summary>Where the side walls and the foot of the back wall are.</summary>
    public float left, right, back;

    public SceneObject hall;

    /// <summary>The places of each kind, by their numbers.</summary>
    private readonly SceneObject[][] places = new SceneObject[Kinds][];

    private MarketLevel level;

    /// <summary>Marks on the floor wherever something can stand. They show while the player looks for a place.</summary>
    private SceneObject spots;

    /// <summary>The player's own hall.</summary>
    public static MarketDecorationSetting? Instance { get; private set; }

    public override void Awake()
    {
        level = GetInParents<SuperMarket>()!.marketLevel;
        if (!MarketHud.isVisitMode)
            Instance = this;
        for (var kind = 0; kind < Kinds; kind++)
            places[kind] = Lay(kind);
        spots = new SceneObject("Spots", Owner) { Layer = Owner.Layer, Active = false };
        foreach (var place in places[(int)DecorateType.Baijian])
            UIHelper.AddChild(spots, Assets.Load<SceneObject>(SpotPath)!).LocalPosition = place.LocalPosition;
        floorTaps.center = new Vector3((left + right) / 2f, back / 2f + 80f, TapDistance);
        floorTaps.size = new Vector3(right - left, back + 160f, 0f);
        floorTaps.Enabled = false;
    }

    public override void Start()
    {
        foreach (var placed in MarketHud.isVisitMode ? SuperMarketMgr.Instance.someoneDecorateLoadDatas : SuperMarketMgr.Instance.decorateLoadDatas)
            if (placed.Kind is >= 0 and < Kinds and var kind
                && placed.Place < places[kind].Length
                && MarketConfManager.GetDecoration(placed.DecorateId) is { } conf)
                Put(conf, placed.Place);
        FitWindows();
        MarketNotifications.MarketDecorateSelect += Choose;
        MarketNotifications.DecorateEditorMode += OnEditorMode;
        MarketNotifications.EnterPlacement += OnPlacement;
    }

    public override void OnDestroy()
    {
        MarketNotifications.MarketDecorateSelect -= Choose;
        MarketNotifications.DecorateEditorMode -= OnEditorMode;
        MarketNotifications.EnterPlacement -= OnPlacement;
    }

    public SceneObject PlaceOf(int kind, int place) => places[kind][place];

    /// <summary>Whether this would change nothing: the hall's own floor has the same tiles, and nothing else covers them.</summary>
    public bool IsOwnFloor(MarketDecorateConf conf) => places[conf.kind].All(place => In(place) == null && Shows(place, conf));

    /// <summary>The place of this kind that is nearest to the finger.</summary>
    public int Nearest(int kind)
    {
        var finger = Pointer.PlaceIn(Owner) ?? Vector3.Zero;
        var nearest = places[kind].MinBy(place => ((place.LocalPosition - finger) with { Z = 0f }).LengthSquared());
        return Array.IndexOf(places[kind], nearest);
    }

    /// <summary>Hides the hall's own windows wherever the player has put something on the wall.</summary>
    public void FitWindows()
    {
        var shown = floorTaps.Enabled && m_DecorateConf?.kind == (int)DecorateType.Wall ? Places[curDecorateContainerID] : null;
        var covered = places[(int)DecorateType.Wall].Where(place => place == shown || In(place) != null).ToList();
        foreach (var window in hall.GetAllInChildren<Prop>(includeInactive: true).Where(static prop => prop.Sprite == WindowPicture))
            window.Owner.Active = !covered.Exists(place => IsInFrontOf(place, window.Owner));

        static bool IsInFrontOf(SceneObject place, SceneObject window) =>
            MathF.Abs(place.LocalPosition.X - window.LocalPosition.X) < TileWidth * (1f + place.LocalScale.X) / 2f - 1f;
    }

    /// <summary>-1 on the right wall, whose decorations are drawn mirrored.</summary>
    public static int GetDirByContainerID(int id, DecorateType type) => Order((int)type).IndexOf(id) < MarketConst.rightWall ? 1 : -1;

    public static void SaveDecorateData(int kind, int place, int decoration)
    {
        var (placed, key) = (SuperMarketMgr.Instance.decorateLoadDatas, MarketDeoLoadData.NumberOf(kind, place));
        if (placed.Find(d => d.ContainerId == key) is { } known)
            known.DecorateId = decoration;
        else
            placed.Add(new MarketDeoLoadData(key, decoration));
        WQGameManager.RequestSaveUserBlob();
    }

    public static void ClearDecorateData(int kind, int place) =>
        SuperMarketMgr.Instance.decorateLoadDatas.RemoveAll(d => d.ContainerId == MarketDeoLoadData.NumberOf(kind, place));

    /// <summary>When the hall grows, a single decoration that covers its whole floor or wall is continued in the new part.</summary>
    public static void GrowWithHall(MarketLevel from, MarketLevel to)
    {
        foreach (var kind in new[] { (int)DecorateType.Floor, (int)DecorateType.Wall })
        {
            var before = CountPlaces(from, kind);
            var laid = SuperMarketMgr.Instance.decorateLoadDatas.FindAll(placed => placed.Kind == kind && placed.Place < before);
            if (laid.Count != before || laid.DistinctBy(static placed => placed.DecorateId).Count() != 1)
                continue;
            for (var place = before; place < CountPlaces(to, kind); place++)
                SaveDecorateData(kind, place, laid[0].DecorateId);
        }

        static int CountPlaces(MarketLevel level, int kind) =>
            MarketConfManager.instance!.GetMarketContainers((int)level, kind).Sum(static row => row.Places.Length);
    }

    /// <summary>The order in which the editing mode moves from place to place.</summary>
    private static List<int> Order(int kind) => MarketConfManager.instance!.GetContainerIdByMarketLevel((int)SuperMarketMgr.Instance.mMarketLevel, kind) ?? [];

    /// <summary>Whether a place looks like this already, be it because of the hall's own floor.</summary>
    private bool Shows(SceneObject place, MarketDecorateConf conf) =>
        In(place) is { } item ? item.decorateConf.id == conf.id : conf.kind == (int)DecorateType.Floor && TilesAt(place.LocalPosition) == conf.icon;

    /// <summary>The picture of the hall's own floor in this place. Around the tills, it can be another one.</summary>
    private string? TilesAt(Vector3 place)
    {
        return hall.GetAllInChildren<TiledArea>().Where(IsUnder).MaxBy(static area => area.depth)?.sprite;

        bool IsUnder(TiledArea area)
        {
            var corner = area.Owner.LocalPosition;
            return new Rect(corner.X, corner.Y - area.size.Y, area.size.X, area.size.Y).Contains(new Vector2(place.X, place.Y));
        }
    }

    private static DecorateItem? In(SceneObject place) => place.GetInChildren<DecorateItem>(includeInactive: true);

    private void Put(MarketDecorateConf conf, int place) =>
        UIHelper.AddChild(places[conf.kind][place], Assets.Load<SceneObject>(ItemPath)!).Get<DecorateItem>()!.Populate(conf, place);

    /// <summary>Lays out the places for one kind. The table says how many there are; they are spread evenly over the hall.</summary>
    private SceneObject[] Lay(int kind)
    {
        var lines = MarketConfManager.instance!.GetMarketContainers((int)level, kind).Select(static row => row.Places).ToList();
        var laid = new SceneObject[lines.Sum(static line => line.Length)];
        for (var row = 0; row < lines.Count; row++)
            for (var i = 0; i < lines[row].Length; i++)
            {
                var (across, width) = ((i + 0.5f) / lines[row].Length, (right - left) / lines[row].Length);
                var depth = (back - FrontWall) / lines.Count;
                var middle = left + width * (i + 0.5f);
                var (at, size) = (DecorateType)kind switch
                {
                    DecorateType.Floor => (new Vector3(middle, back - depth * (row + 0.5f), 0f), new Vector3(width / TileWidth, depth / TileHeight, 1f)),
                    DecorateType.Wall => (new Vector3(middle, back + WallHeight / 2f, 0f), new Vector3(width / TileWidth, 1f, 1f)),
                    DecorateType.Guajian => (new Vector3(middle, back + HookHeight, 0f), Vector3.One),
                    // Along the front wall, from the till to the door, where nobody walks.
                    _ => (new Vector3(Maths.Lerp(left + BesideTill, BesideDoor, across), FrontWall + 40f, 0f), Vector3.One),
                };
                laid[lines[row][i]] = new SceneObject(((DecorateType)kind).ToString(), Owner) { Layer = Owner.Layer, LocalPosition = at, LocalScale = size };
            }
        return laid;
    }
}
