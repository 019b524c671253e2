namespace Shopvane;

/// <summary>The player's own figure at the farmhouse, busy with this and that. On a friend's farm it is the friend.</summary>
public class HeroPosition : Component
{
    /// <summary>The templates: the player's own figure, in the clothes of the day, and others for the faces of friends.</summary>
    public SceneObject own;
    public SceneObject[] friends = [];

    /// <summary>The way out of the house, for a lesson.</summary>
    public PathWayContoller introPath;

    private readonly TendPlayer tends = new();
    private SceneObject? heroObject;
    private bool isRunning;

    public static HeroPosition? Instance { get; private set; }

    public override void Awake()
    {
        Instance = this;
        WQEntityChunkManager.LoadAddedEntitiesComplete += updateHero;
        WQGameManager.VisitModeChanged += OnVisit;
    }

    public override void OnDestroy()
    {
        WQEntityChunkManager.LoadAddedEntitiesComplete -= updateHero;
        WQGameManager.VisitModeChanged -= OnVisit;
    }

    public override void Update()
    {
        if (heroObject.Alive() is not { } hero)
            return;
        if (isRunning && introPath.isWayMoveOver)
        {
            isRunning = false;
            hero.Get<Figure>()?.Animation.CrossFade("wave_01");
        }
        tends.Update(hero);
    }

    /// <summary>Creates the figure anew, as somebody else may be at home now.</summary>
    public void updateHero()
    {
        if (heroObject != null)
            Destroy(heroObject);
        var friend = WQGameManager.VisitMode ? NeighborVisitManager.curFriendInfo : null;
        heroObject = Instantiate(friend is null ? own : friends[Math.Abs(friend.face % friends.Length)], Owner);
        heroObject.Name = "me";
        tends.Begin(heroObject, [.. Owner.GetAll<FarmSceneTend>()]);
    }

    public void runOut()
    {
        if (heroObject == null)
            updateHero();
        tends.Stop(heroObject!);
        isRunning = true;
        heroObject!.Get<Figure>()?.Animation.CrossFade("run_01");
        introPath.StartWay(heroObject);
    }

    private void OnVisit(bool isVisit) => updateHero();
}
