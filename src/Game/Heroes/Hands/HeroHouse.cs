namespace Shopvane;

/// <summary>Where the player's heroes of one kind live: it gives each of them a place.</summary>
public class HeroHouse : WQTouchBehavior
{
    public SceneObject[] FarmHand_Positions = [];

    /// <summary>How the camera looks at the house when it is new.</summary>
    public Vector2 CameraOffset;

    public float CameraDistance = 1100f;

    private static readonly PerRun<HayBale[]> hayBales = new(static () => []);

    private string? reserveLastSpotForHeroId;

    /// <summary>The hay bales of the farm, where guests rest.</summary>
    public static HayBale[] HayBales => hayBales.Value;

    /// <summary>All pets of the farm.</summary>
    public static List<HeroBehavior> SpawnedPets => [.. Residents(static hero => hero.IsPet)];

    /// <summary>Whether anybody lives here, and would have no place on the farm without the house.</summary>
    public bool IsHome => Residents(IsOfThisHouse).Any();

    private ProtoHeroHouse? ProtoData => Get<WQDataScript>()?.Data as ProtoHeroHouse;

    private string RecordId => Get<WQDataScript>()?.ProtoInstanceName ?? "";

    public override void Awake() => WQGameManager.VisitModeChanged += StayAtHome;

    /// <summary>A house that is still being built hasn't been started, so it doesn't register.</summary>
    public override void Start() => HeroManager.Instance?.RegisterHouse(RecordId, this);

    public override void OnDestroy()
    {
        HeroManager.Instance?.UnregisterHouse(RecordId);
        WQGameManager.VisitModeChanged -= StayAtHome;
    }

    public static void FindHayBales(SceneObject root) => hayBales.Value = [.. root.GetAllInChildren<HayBale>()];

    /// <summary>The number of a guest's hay bale: the same as before, or else the first free one; -1 for none.</summary>
    public static int GetHayBaleLocationIndex(int currentLocationIndex)
    {
        if (HeroManager.Instance is not { } heroes)
            return -1;
        if (currentLocationIndex >= 0 && currentLocationIndex < HayBales.Length)
            return currentLocationIndex;
        var taken = heroes.VisitingHeroes
            .Where(static hero => hero.CurrentState is not (HeroState.BUSY or HeroState.EXPIRED))
            .Select(static hero => hero.LocationIndex);
        return First(Enumerable.Range(0, HayBales.Length).Except(taken));
    }

    public void HideThoughtBubbles()
    {
        foreach (var place in FarmHand_Positions)
            place.Get<WQAttachUI>()?.SetShow(false);
    }

    /// <summary>Keeps the last place free for somebody who is on the way.</summary>
    public void ReserveLastSpotForHero(string heroId) => reserveLastSpotForHeroId = heroId;

    /// <summary>The first place where nobody stands; -1 when there is none.</summary>
    public int GetEmptyLocationIndex() => First(Enumerable.Range(0, FarmHand_Positions.Length).Except(
        Residents(IsOfThisHouse).Where(static hero => hero is { IsSpent: false, CurrentState: HeroState.IDLE }).Select(static hero => hero.LocationIndex)));

    /// <summary>
    /// The number of a hero's place; -1 for none. A reserved place always goes to its
    /// hero. The others share the rest, and whoever has been at home longest comes first.
    /// </summary>
    public int GetLocationIndex(HeroBehavior currentHero)
    {
        var free = Enumerable.Range(0, FarmHand_Positions.Length).ToList();
        var isPetHouse = ProtoData?.IsPetHouse == true;
        foreach (var record in isPetHouse ? [] : Records(static hero => hero.reservedHeroHousePosition != 0).Where(IsOfThisHouse))
        {
            var owner = HeroManager.Instance!.GetHero(record.id);
            var place = record.reservedHeroHousePosition - 1;
            if (!free.Contains(place))
                continue;
            if (owner == currentHero)
                return place;
            // While its hero explores, others may use the place.
            if (owner is not { CurrentState: HeroState.BUSY })
                free.Remove(place);
        }
        var candidates = Residents(hero => IsOfThisHouse(hero) && (isPetHouse || hero.reservedHeroHousePosition == 0))
            .Where(static hero => hero is { IsPlayers: true, CurrentState: not HeroState.BUSY }).OrderBy(static hero => hero.LastExplorationTime).ToList();
        KeepLastSpot(free, candidates);
        return candidates.IndexOf(currentHero) is >= 0 and var at && at < free.Count ? free[at] : -1;
    }

    public override bool OnTap()
    {
        if (WQGameManager.VisitMode || ProtoData is not { IsPetHouse: true } house)
            return false;
        if (SpawnedPets.Count > 0)
            WQUIManager.Instance?.OpenCustomDialog<HeroHouseDialog>()?.Setup(house);
        else
            Market.OpenDialog(MarketCategory.Pets);
        return true;
    }

    /// <summary>Hides the places during a visit, as the player's own people don't show on other farms.</summary>
    private void StayAtHome(bool isVisit)
    {
        foreach (var place in FarmHand_Positions.Concat(HayBales.Select(static bale => bale.FarmHand_Position)))
            place.Active = !isVisit;
    }

    private void KeepLastSpot(List<int> free, List<HeroBehavior> candidates)
    {
        if (string.IsNullOrEmpty(reserveLastSpotForHeroId) || free.Count == 0)
            return;
        if (candidates.Find(hero => hero.UniqueId == reserveLastSpotForHeroId) is { } awaited)
        {
            candidates.Remove(awaited);
            candidates.Insert(Math.Min(candidates.Count, free.Count - 1), awaited);
        }
        else if (candidates.Count >= free.Count && HeroManager.Instance!.GetHero(reserveLastSpotForHeroId) == null)
        {
            free.RemoveAt(free.Count - 1);
        }
    }

    private bool IsOfThisHouse(ProtoHero hero) => hero.heroType == ProtoData?.heroType;

    private static IEnumerable<ProtoHero> Records(Func<ProtoHero, bool> isMeant) => WQProtoDatabase.All<ProtoHero>().Where(isMeant);

    private static IEnumerable<HeroBehavior> Residents(Func<ProtoHero, bool> isMeant) =>
        Records(isMeant).Select(static record => HeroManager.Instance?.GetHero(record.id)).OfType<HeroBehavior>();

    private static int First(IEnumerable<int> places) => places.Append(-1).First();
}
