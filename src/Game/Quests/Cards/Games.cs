namespace Shopvane;

/// <summary>A game of the fair.</summary>
public sealed class Games
{
    private static readonly PerRun<List<Games>> All = new(static () => ShopTables.Read<Games>("Asset_Games", "Games>0>Game"));

    public int id;

    /// <summary>A key of the language table or, with a colon, of a text package, such as "Dialogs:Hud_Now".</summary>
    public string name = "";

    public GameType type;
    public string icon = "";

    /// <summary>The key of the text about the game, in the form of <see cref="name"/>.</summary>
    public string about = "";

    /// <param name="wanted">The ids of the games to open, with "_" between them. A "0" among them closes all.</param>
    public static IEnumerable<Games> Open(string wanted)
    {
        var ids = wanted.Split('_');
        return All.Value.Where(game => game.type == GameType.More ? PromotionManager.IsOn : !ids.Contains("0") && ids.Contains($"{game.id}"));
    }
}
