namespace Shopvane;

/// <summary>A game of the fair, and how many neighbours play it.</summary>
public sealed class Games
{
    private static readonly PerRun<List<Games>> All = new(static () => ShopTables.Read<Games>("Asset_Games", "Games>0>Game"));

    public int id;

    /// <summary>A key of the language table, or of a package with a colon.</summary>
    public string name = "";

    public GameType type;
    public string icon = "";
    public int minNum, maxNum;

    /// <summary>In a hundred: more come rather than go.</summary>
    public int oddsUp;

    /// <summary>So many can come or go at a time, less one.</summary>
    public int rang;

    /// <summary>Seconds.</summary>
    public int refreshTime;

    /// <param name="wanted">Ids with "_" between them; "0" among them closes all.</param>
    public static IEnumerable<Games> Open(string wanted)
    {
        var ids = wanted.Split('_');
        return All.Value.Where(game => game.type == GameType.More ? PromotionManager.IsOn : !ids.Contains("0") && ids.Contains($"{game.id}"));
    }

    /// <summary>So many play a while later.</summary>
    public int Next(int now) => Rng.Range(0, 100) < oddsUp
        ? now < maxNum ? Math.Min(maxNum, now + Rng.Range(0, rang)) : now
        : now > minNum ? Math.Max(minNum, now - Rng.Range(0, rang)) : now;
}
