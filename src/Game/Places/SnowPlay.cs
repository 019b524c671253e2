namespace Shopvane;

/// <summary>Snow in winter: some lies on the farm's ground, and some is still falling. This component is on the object with the flakes.</summary>
public sealed class SnowPlay : Component
{
    /// <summary>Snow comes only after this lesson, as new players have enough to look at.</summary>
    private const string LastLesson = "QST_FTUE_Rangeland_05";

    /// <summary>Where the flakes fall, as seen from the camera.</summary>
    private static readonly Vector3 BeforeCamera = new(0f, 0f, 1000f);

    private static readonly Color SnowyEdge = Color.Parse("#DCE8F3"), FallowEdge = Color.Parse("#B5A944");

    public GroundTiles ground;

    /// <summary>Edges of the ground, whose outermost line is grass as well.</summary>
    public GroundShape[] edges = [];

    /// <summary>The beach, whose third line is the snow on the sand.</summary>
    public GroundShape beach;

    /// <summary>Objects that are only there in the other seasons.</summary>
    public SceneObject[] summerLife = [];

    public string[] snowTex = [], autumnTex = [], normalTex = [];

    /// <summary>The first day of the first winter. It comes back every year.</summary>
    public Vector3 startYearMonthDay = new(2016f, 12f, 20f);

    /// <summary>How many days the snow lies.</summary>
    public int days = 42;

    private Color[] grassyEdges = [];

    /// <summary>Whether snow lies on the village.</summary>
    public static bool IsSnowy { get; private set; }

    public override void Awake()
    {
        WQEntityChunkManager.LoadAddedEntitiesComplete += ViewChristmasSnow;
        WQEngineNotifications.ViewChristmasSnow += OnFirstLook;
        IsSnowy = false;
        Owner.Active = false;
    }

    public override void OnDestroy()
    {
        WQEntityChunkManager.LoadAddedEntitiesComplete -= ViewChristmasSnow;
        WQEngineNotifications.ViewChristmasSnow -= OnFirstLook;
    }

    public void ViewChristmasSnow()
    {
        if (WQProtoDatabase.GetDataByTypeAndId<ProtoQuest>(LastLesson) is not { runtimeState: ProtoQuestState.Complete })
            return;
        if (grassyEdges.Length == 0)
            grassyEdges = Array.ConvertAll(edges, static edge => edge.bands[0].color);
        var today = Clock.LocalNow.Date;
        var isWinter = IsWinter(today);
        var season = Year.Of(today, isWinter);
        ground.sprites = isWinter ? snowTex : season == Season.Autumn ? autumnTex : normalTex;
        for (var i = 0; i < edges.Length; i++)
            edges[i].bands[0].color = isWinter ? SnowyEdge : season == Season.Autumn ? FallowEdge : grassyEdges[i];
        beach.bands[2].color = Color.White.WithAlpha(isWinter ? 1f : 0f);
        if (isWinter && WQRtsCameraController.Instance is { } camera)
        {
            Owner.SetParent(camera.Owner, keepWorldPose: false);
            Owner.LocalPosition = BeforeCamera;
        }
        Owner.Active = IsSnowy = isWinter;
        foreach (var life in summerLife)
            life.Active = !isWinter;
        Year.TurnTo(season);
    }

    public bool IsWinter(DateTime today)
    {
        var first = new DateTime((int)startYearMonthDay.X, (int)startYearMonthDay.Y, (int)startYearMonthDay.Z);
        if (today < first)
            return false;
        var latest = first.AddYears(today.Year - first.Year);
        if (latest > today)
            latest = latest.AddYears(-1);
        return today < latest.AddDays(days);
    }

    /// <summary>Called when the player comes back from the small animals, as the snow may have come meanwhile.</summary>
    private void OnFirstLook()
    {
        var wasWinter = Owner.Active;
        ViewChristmasSnow();
        if (Owner.Active && !wasWinter)
            ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", "Toaster_Snow") ?? "", 4f);
    }
}
