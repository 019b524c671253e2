namespace Shopvane;

/// <summary>When something can be done on the farm.</summary>
public static class FarmWait
{
    /// <summary>An explored place where somebody can be sent or met now, the best known first; null for none.</summary>
    public static string? FreeSite => Sites.FirstOrDefault(static site => DelayOf(site) is null)?.RecordId;

    private static IEnumerable<RuinBehavior> Sites => HeroManager.UnlockedAdventures.Where(static site => !site.IsPrizedAnimal);

    /// <summary>The fields, animals and workshops that bring an item forth.</summary>
    public static IEnumerable<SceneObject> MakersOf(string itemId) =>
        ItemManager.Instance?.GetItem(itemId)?.locations().SelectMany(WQEntitiesManager.GetWorldEntitiesByGroupName) ?? [];

    /// <summary>The one that waits for the player, best with a harvest, or will be the next.</summary>
    public static SceneObject? First(IEnumerable<SceneObject> producers) =>
        producers.Where(static one => !LandExpansionManager.IsWild(one.Position))
            .MinBy(static one => (SecondsOf(one), !one.GetAllInChildren<MillStage>().Exists(static stage => stage.Tap)));

    /// <summary>Null when one of them can be sown, fed or harvested now.</summary>
    public static Delay? For(IEnumerable<SceneObject> producers)
    {
        if (First(producers) is not { } next || SecondsOf(next) is not (> 0 and var seconds))
            return null;
        var isCrop = next.Get<WQDataScript>()?.Data is IProtoMarketItem { marketCategory: (int)MarketCategory.Crop };
        return Delay.For(isCrop ? "Plants" : "Animals", seconds);
    }

    /// <summary>Null when somebody can be sent to one of the places now, or waits there with what he found.</summary>
    public static Delay? ForExplorers()
    {
        var sites = Sites.ToList();
        return sites.Count == 0 || sites.Exists(static site => DelayOf(site) is null) ? null
            : DelayOf(sites.MinBy(static site => site.SecondsRemainingForExploration)!);
    }

    /// <summary>The same for one place.</summary>
    public static Delay? For(string site) => HeroManager.Instance?.GetRuin(site).Alive() is { } place ? DelayOf(place) : null;

    /// <summary>Whether a place can be explored at all yet.</summary>
    public static bool Knows(string site) => HeroManager.Instance?.GetRuin(site).Alive() is { IntroSeen: true };

    /// <summary>Whether there is any place to explore yet.</summary>
    public static bool KnowsAny => Sites.Any();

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

    /// <summary>0 when nobody is out.</summary>
    private static int SecondsUntilSomebodyIsBack() =>
        Sites.Select(static site => site.SecondsRemainingForExploration).Where(static seconds => seconds > 0).DefaultIfEmpty().Min();

    private static int SecondsOf(SceneObject producer) =>
        producer.GetAllInChildren<MillStage>().Where(static stage => stage.Wait).Select(static stage => stage.remainTime()).DefaultIfEmpty().Min();
}
