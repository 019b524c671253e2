namespace Shopvane;

/// <summary>The figure of somebody who lives on the farm: it stands where its hero is, and is busy there.</summary>
public class FarmHandAnimController : Component
{
    private const float PopSeconds = 0.3f;

    private readonly TendPlayer tends = new();
    private SceneObject? _characterObject;
    private Vector3 _characterScale;
    private Tween? _scaleTweener;

    private HeroBehavior? Hero => Get<HeroBehavior>();

    public override void Update()
    {
        if (_characterObject != null)
            tends.Update(_characterObject);
    }

    public override void OnDestroy()
    {
        if (_characterObject != null)
            Destroy(_characterObject);
    }

    public SceneObject? GetCharacter() => _characterObject != null ? _characterObject : _characterObject = CreateCharacter();

    public void SetVisibility(bool visible) => GetCharacter().Show(visible && Hero?.CurrentState != HeroState.DISPATCHED);

    /// <summary>Goes to the hero's present place, or out of sight when it has none.</summary>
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
        character.SetParent(spot, false);
        (character.LocalPosition, character.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        Pop(character, hero.RenderFlag);
        if (character.Active && !tends.Begin(character, WorkAt(spot, hero)))
            character.Get<Figure>()?.Animation.CrossFade("idle_01");
    }

    private void Pop(SceneObject character, bool isShown)
    {
        if (character.Active == isShown)
        {
            character.LocalScale = _characterScale;
            return;
        }
        character.Active = true;
        character.LocalScale = isShown ? _characterScale * 0.01f : _characterScale;
        _scaleTweener = Tween.Scale(character, isShown ? _characterScale : _characterScale * 0.01f, PopSeconds).With(Ease.OutQuad).Then(() => character.Active = isShown);
    }

    private static SceneObject? SpotOf(HeroBehavior hero) => hero.CurrentState switch
    {
        HeroState.DISPATCHED => null,
        HeroState.BUSY => HeroManager.Instance?.GetRuin(hero.LocationId).Alive()?.GetPosition(HeroManager.Instance.GetHeroesAtLocation(hero.LocationId).IndexOf(hero.UniqueId)),
        _ when hero.IsPlayers => HeroManager.Instance?.GetHouse(hero.ProtoData?.heroHouse).Alive()?.FarmHand_Positions.ElementAtOrDefault(hero.LocationIndex),
        _ => HeroHouse.HayBales.ElementAtOrDefault(hero.LocationIndex)?.FarmHand_Position,
    };

    /// <summary>What can be done at the place itself, else at the house.</summary>
    private static List<FarmSceneTend> WorkAt(SceneObject spot, HeroBehavior hero)
    {
        var type = hero.ProtoData?.heroType ?? HeroType.Hero;
        List<FarmSceneTend> here = [.. spot.GetAll<FarmSceneTend>().Where(tend => tend.IsFor(type))];
        return here.Count > 0 || !hero.IsPlayers || HeroManager.Instance?.GetHouse(hero.ProtoData?.heroHouse).Alive() is not { } house ? here
            : [.. house.Owner.GetAll<FarmSceneTend>().Where(tend => tend.IsFor(type))];
    }

    /// <summary>Whoever came by truck stays who it is.</summary>
    private SceneObject? CreateCharacter()
    {
        if (Hero is not { } hero)
            return null;
        var character = IntroduceFarmHand.GetCharacterObjectForGame(hero.ProtoData?.id ?? "");
        if (character == null && WQAssetManager.Load<SceneObject>(hero.ProtoData?.visual ?? "heroes/guest") is { } template)
            character = Instantiate(template, Owner);
        if (character == null)
            return null;
        _characterScale = character.LocalScale;
        return character;
    }
}
