namespace Shopvane;

/// <summary>The figure of somebody who lives on the farm: it stands where its hero is, and is busy there.</summary>
public class FarmHandAnimController : Component
{
    private const float PopSeconds = 0.3f;

    private readonly TendPlayer tends = new();
    private SceneObject? _characterObject;
    private Vector3 _characterScale;
    private Tween? _scaleTweener;

    /// <summary>Where the figure stands; null for none. Friends on the farm have no figure here, as they stroll about.</summary>
    public Vector3? Place => _characterObject.Alive()?.Position;

    private HeroBehavior? Hero => Get<HeroBehavior>();

    public override void Awake() => RuinBehavior.AdventureDoobered += OnDoobered;

    public override void Update()
    {
        if (_characterObject != null)
            tends.Update(_characterObject);
    }

    public override void OnDestroy()
    {
        RuinBehavior.AdventureDoobered -= OnDoobered;
        if (_characterObject != null)
            Destroy(_characterObject);
    }

    public SceneObject? GetCharacter() => _characterObject != null ? _characterObject : _characterObject = CreateCharacter();

    public void SetVisibility(bool visible) => GetCharacter().Show(visible && Hero?.CurrentState != HeroState.DISPATCHED);

    /// <summary>Moves the figure to where its hero is now, or hides it when the hero has no place.</summary>
    public void UpdateLocation()
    {
        if (Hero is not { } hero || GetCharacter() is not { } character)
            return;
        tends.Stop(character);
        _scaleTweener?.Kill();
        if (SpotOf(hero) is not { } spot)
        {
            character.Active = false;
            return;
        }
        character.SetParent(spot, keepWorldPose: false);
        (character.LocalPosition, character.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        // Heroes who are done turn round to show what they found.
        if (hero.IsExploring && HeroManager.Instance?.GetRuin(hero.LocationId).Alive() is { SecondsRemainingForExploration: < 1 })
            character.Rotation = Maths.FromEuler(new Vector3(0f, 180f, 0f));
        Pop(character, hero.RenderFlag);
        if (character.Active && !tends.Begin(character, WorkAt(spot, hero)))
            character.Get<Figure>()?.Animation.CrossFade("idle_01");
    }

    private void OnDoobered(string site)
    {
        if (Hero is { } hero && hero.LocationId == site)
            UpdateLocation();
    }

    private void Pop(SceneObject character, bool isShown)
    {
        if (character.Active == isShown)
        {
            character.LocalScale = _characterScale;
            return;
        }
        var tiny = _characterScale * 0.01f;
        character.Active = true;
        character.LocalScale = isShown ? tiny : _characterScale;
        _scaleTweener = Tween.Scale(character, isShown ? _characterScale : tiny, PopSeconds).With(Ease.OutQuad).Then(() => character.Active = isShown);
    }

    private static SceneObject? SpotOf(HeroBehavior hero) => hero.CurrentState switch
    {
        HeroState.DISPATCHED => null,
        HeroState.BUSY => HeroManager.Instance?.GetRuin(hero.LocationId).Alive()?.GetPositionForType(
            KindOf(hero), HeroManager.Instance.GetHeroesAtLocation(hero.LocationId).IndexOf(hero.UniqueId)),
        _ when hero.IsPlayers => HeroManager.Instance?.GetHouse(hero.ProtoData?.heroHouse).Alive()?.FarmHand_Positions.ElementAtOrDefault(hero.LocationIndex),
        _ => InnController.ActiveInn.Alive()?.places.ElementAtOrDefault(hero.LocationIndex)
            ?? HeroHouse.HayBales.ElementAtOrDefault(hero.LocationIndex)?.FarmHand_Position,
    };

    /// <summary>What a hero can do: at the spot itself, else at the site or the house. After an exploration, what the site has for that.</summary>
    private static List<FarmSceneTend> WorkAt(SceneObject spot, HeroBehavior hero)
    {
        if (hero.IsExploring && HeroManager.Instance?.GetRuin(hero.LocationId).Alive() is { } site)
            return site.SecondsRemainingForExploration < 1 ? For(site.IsDoobering ? site.DooberTends : site.DoneTends)
                : For(spot) is { Count: > 0 } own ? own : For(site.DefaultTends);
        var here = For(spot);
        return here.Count > 0 || !hero.IsPlayers ? here : For(HeroManager.Instance?.GetHouse(hero.ProtoData?.heroHouse).Alive()?.Owner);

        List<FarmSceneTend> For(SceneObject? place) => place == null ? [] : [.. place.GetAll<FarmSceneTend>().Where(tend => tend.IsFor(KindOf(hero)))];
    }

    private static HeroType KindOf(HeroBehavior hero) => hero.ProtoData?.heroType ?? HeroType.Hero;

    /// <summary>Reuses the figure that came by truck, if there is one.</summary>
    private SceneObject? CreateCharacter()
    {
        if (Hero is not { } hero)
            return null;
        var character = IntroduceFarmHand.GetCharacterObjectForGame(hero.ProtoData?.id ?? "");
        if (character == null && WQAssetManager.Load<SceneObject>(hero.ProtoData?.visual ?? "heroes/guest") is { } template)
            character = Instantiate(template, Owner);
        if (character == null)
            return null;
        if (hero.FriInfo is { } friend && IconManager.LookOf(friend.face) is { } look)
            character.Get<Figure>()?.Look = look;
        _characterScale = character.LocalScale;
        return character;
    }
}
