namespace Shopvane;

/// <summary>Tells when something can be done on the farm.</summary>
public static class FarmWait
{
    /// <summary>The id of the first place where somebody can be sent or met now; null for none.</summary>
    public static string? FreeSite => Sites.FirstOrDefault(static site => DelayOf(site) is null)?.RecordId;

    private static IEnumerable<RuinBehavior> Sites => HeroManager.UnlockedAdventures.Where(static site => !site.IsPrizedAnimal);

    /// <summary>Whether there is any place to explore yet.</summary>
    public static bool KnowsAny => Sites.Any();

    /// <summary>The fields, animals and workshops that bring an item forth.</summary>
    public static IEnumerable<SceneObject> MakersOf(string itemId) =>
        ItemManager.Instance?.GetItem(itemId)?.locations().SelectMany(WQEntitiesManager.GetWorldEntitiesByGroupName) ?? [];

    /// <summary>
    /// The first of these that waits for the player, preferably with a harvest, or else the one that will be next. What isn't on the player's land comes
    /// last: the summer cow stands on an island.
    /// </summary>
    public static SceneObject? First(IEnumerable<SceneObject> producers) => producers.MinBy(static one =>
        (LandExpansionManager.IsWild(one.Position), SecondsOf(one), !one.GetAllInChildren<MillStage>().Exists(static stage => stage.Tap)));

    /// <summary>How long until one of these can be sown, fed or harvested; null when one can be now.</summary>
    public static Delay? For(IEnumerable<SceneObject> producers)
    {
        if (First(producers) is not { } next || SecondsOf(next) is not (> 0 and var seconds))
            return null;
        var isCrop = next.Get<WQDataScript>()?.Data is IProtoMarketItem { marketCategory: (int)MarketCategory.Crop };
        return Delay.For(isCrop ? "Plants" : "Animals", seconds);
    }

    /// <summary>How long until somebody can be sent to one of the places, or is back there with finds; null when that is so now.</summary>
    public static Delay? ForExplorers()
    {
        var sites = Sites.ToList();
        return sites.Count == 0 || sites.Exists(static site => DelayOf(site) is null) ? null
            : DelayOf(sites.MinBy(static site => site.SecondsRemainingForExploration)!);
    }

    /// <summary>How long until somebody can be sent to this place, or is back there with finds; null when that is so now.</summary>
    public static Delay? For(string site) => HeroManager.Instance?.GetRuin(site).Alive() is { } place ? DelayOf(place) : null;

    /// <summary>Whether a place can be explored at all yet.</summary>
    public static bool Knows(string site) => HeroManager.Instance?.GetRuin(site).Alive() is { IntroSeen: true };

    private static Delay? DelayOf(RuinBehavior site)
    {
        var heroes = HeroManager.Instance!;
        if (site.IsExploring || heroes.AvailableHeroes.Count == 0)
        {
            var seconds = site.IsExploring ? site.SecondsRemainingForExploration : SecondsUntilSomebodyIsBack();
            return seconds > 0 ? Delay.For("Explorers", seconds) : null;
        }
        var missing = InventoryHelper.GetRemainingItems(site.EntryRequirements, InventoryHelper.Currency!);
        return missing.Count > 0 ? Delay.Missing(missing) : null;
    }

    /// <summary>Seconds until the first explorers are back; 0 when nobody is out.</summary>
    private static int SecondsUntilSomebodyIsBack() =>
        Sites.Select(static site => site.SecondsRemainingForExploration).Where(static seconds => seconds > 0).DefaultIfEmpty().Min();

    private static int SecondsOf(SceneObject producer) =>
        producer.GetAllInChildren<MillStage>().Where(static stage => stage.Wait).Select(static stage => stage.remainTime()).DefaultIfEmpty().Min();
}
