namespace Shopvane;

/// <summary>When something can be done on the farm.</summary>
public static class FarmWait
{
    /// <summary>An explored place where somebody can be sent now, the best known first; null for none.</summary>
    public static string? FreeSite => Sites.FirstOrDefault(static site => site.SecondsRemainingForExploration < 1)?.RecordId;

    private static IEnumerable<RuinBehavior> Sites =>
        HeroManager.Instance is { } heroes ? heroes.GetUnlockedAdventureIds().Select(id => heroes.GetRuin(id).Alive()).OfType<RuinBehavior>().Where(static site => !site.IsPrizedAnimal) : [];

    /// <summary>The one that waits for the player, or will be the next.</summary>
    public static SceneObject? First(IEnumerable<SceneObject> producers) => producers.Where(static one => !LandExpansionManager.IsWild(one.Position)).MinBy(SecondsOf);

    /// <summary>Null when one of them can be sown, fed or harvested now.</summary>
    public static Delay? For(IEnumerable<SceneObject> producers) =>
        First(producers) is { } next && SecondsOf(next) is > 0 and var seconds ? Delay.For(next.Get<WQDataScript>()?.Data is IProtoMarketItem { marketCategory: (int)MarketCategory.Crop } ? "Plants" : "Animals", seconds) : null;

    /// <summary>Everybody who could explore is out, or every place is taken.</summary>
    public static Delay? ForExplorers()
    {
        var sites = Sites.ToList();
        return sites.Count == 0 || sites.Exists(static site => site is { IsExploring: true, SecondsRemainingForExploration: < 1 }) || FreeSite is not null && HeroManager.Instance!.AvailableHeroes.Count > 0
            ? null : sites.Select(static site => site.SecondsRemainingForExploration).Where(static seconds => seconds > 0).DefaultIfEmpty().Min() is > 0 and var seconds ? Delay.For("Explorers", seconds) : null;
    }

    private static int SecondsOf(SceneObject producer) => producer.GetAllInChildren<MillStage>().Where(static stage => stage.Wait).Select(static stage => stage.remainTime()).DefaultIfEmpty().Min();
}
