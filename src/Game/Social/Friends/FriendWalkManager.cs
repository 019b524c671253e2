namespace Shopvane;

/// <summary>Friends who stay on the farm for a day stroll about it.</summary>
public class FriendWalkManager : Component
{
    /// <summary>The template of a friend who walks about and answers. It gets the friend's figure.</summary>
    public SceneObject friend;

    private readonly Dictionary<string, SceneObject> friObjs = [];

    /// <summary>The figure of a friend who strolls about the farm.</summary>
    public static SceneObject? Find(HeroBehavior hero) => SceneObject.FindFirst<FriendWalkManager>()?.friObjs.GetValueOrDefault(hero.UniqueId);

    public override void Awake()
    {
        HeroManager.UpdateFriHeros += updateFriHero;
        WQEntityChunkManager.LoadAddedEntitiesComplete += ShowAll;
        WQGameManager.VisitModeChanged += ShowAtHome;
    }

    public override void OnDestroy()
    {
        HeroManager.UpdateFriHeros -= updateFriHero;
        WQEntityChunkManager.LoadAddedEntitiesComplete -= ShowAll;
        WQGameManager.VisitModeChanged -= ShowAtHome;
    }

    private void updateFriHero(int change, HeroBehavior hero)
    {
        if (hero is not { IsFriend: true })
            return;
        if (friObjs.Remove(hero.UniqueId, out var walking))
            Destroy(walking);
        if (change > 0)
            addFriHero(hero);
    }

    private void addFriHero(HeroBehavior hero)
    {
        var walker = Instantiate(friend, Owner);
        walker.Name = "friend";
        IconManager.AddFigure(hero.FriInfo?.face ?? 0, walker);
        friObjs.Add(hero.UniqueId, walker);
    }

    /// <summary>Shows the friends who have stayed since an earlier run.</summary>
    private void ShowAll()
    {
        if (WQGameManager.VisitMode)
            return;
        foreach (var hero in HeroManager.Instance?.FriHeroList ?? [])
            if (hero.CurrentState != HeroState.BUSY)
                updateFriHero(1, hero);
    }

    /// <summary>Hides the friends on visits to other farms.</summary>
    private void ShowAtHome(bool isVisit)
    {
        foreach (var friend in friObjs.Values)
            friend.Active = !isVisit;
    }
}
