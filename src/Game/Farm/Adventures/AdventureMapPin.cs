namespace Shopvane;

/// <summary>A place to explore on the map.</summary>
public class AdventureMapPin : Component
{
    public string record = "";

    /// <summary>How the names of the place's pictures begin.</summary>
    public string look = "";

    public Sprite picture, flag;
    public Label title;

    /// <summary>The level that the place needs. Hidden when only its land is missing: a tap tells about that.</summary>
    public Label condition;
    public SceneObject bubble;
    public Slider progress;
    public Label time;

    public ProtoRuin Record { get; private set; }

    /// <summary>Null while the place doesn't stand on the farm yet.</summary>
    public RuinBehavior? Place => HeroManager.Instance?.GetRuin(record).Alive();

    /// <summary>The player's level that opens the place: that of the land on which it stands, if there is any.</summary>
    public int LevelUnlock => Place?.levelUnlock ?? Record.levelUnlock;

    public override void Start()
    {
        Record = WQProtoDatabase.GetDataByTypeAndId<ProtoRuin>(record)!;
        title.Text = Record.GetItemTitle();
        Update();
    }

    public override void Update()
    {
        var place = Place;
        var (isOpen, seconds) = (place is { IntroSeen: true }, place?.SecondsRemainingForExploration ?? 0);
        var isReady = place is { IsExploring: true } && seconds < 1;
        picture.SpriteName = $"{look}-{(!isOpen ? "locked" : isReady ? "ready" : seconds > 0 ? "working" : "open")}";
        condition.Owner.Active = !isOpen && WQLevelManager.CurLevel < LevelUnlock;
        condition.Text = GameText.Of("ui_LevelNumber", LevelUnlock);
        flag.Owner.Active = isOpen;
        flag.SpriteName = place is { IsNews: true } ? "map-flag-next" : "map-flag-done";
        bubble.Active = isReady;
        progress.Owner.Active = seconds > 0;
        if (seconds < 1)
            return;
        progress.Value = 1f - (float)seconds / Math.Max(1, Record.timeRequiredForCompletionSeconds);
        time.Text = WQTime.SecondsAsFormattedString(seconds, 2);
    }

    [Callable]
    public void OnClick() => GetInParents<AdventureMapDialog>()!.Choose(this);
}
