using System.Diagnostics.CodeAnalysis;
using Shopvane.LocalServices;

namespace Shopvane.Tests;

/// <summary>The market's real tables, texts and storehouse, and a player with money, but no hall and no customers.</summary>
public sealed class MarketWorld : IDisposable
{
    public MarketWorld()
    {
        TypeRegistry.Add(typeof(GameExpression).Assembly);
        App.Begin();
        Clock.Source = Time;
        Clock.TimeZone = TimeZoneInfo.Utc;
        Prefs.Open(null);
        Assets.Open(Assets.FindFolder());
        var managers = new SceneObject("Managers");
        managers.Add<Records>();
        managers.Add<WQPlayer>();
        managers.Add<ItemManager>();
        managers.Add<LanguageMgr>();
        managers.Add<VLocManager>().Locale = "en_US";
        var texts = new SceneObject("Texts") { Active = false };
        texts.Add<LanguageConfManager>().Language_Conf_Text =
            [Assets.Load<TextAsset>("text/language-table")!, Assets.Load<TextAsset>("text/market-names")!];
        texts.Active = true;
        var player = new SceneObject("Player") { Active = false };
        Currency = Inventory(player, "currency");
        Inventory(player, "flags");
        player.Active = true;
        EngineObject.Instantiate(Assets.Load<SceneObject>("supermarket/MarketConfig")!);
        Tables = MarketConfManager.instance!;
        ValleyBook.MoveIn();
        managers.Add<StoreHouseManager>();
        App.Frame(0.02f);
        Currency.Add("coin", 1000, "");
        Currency.Add("key", 20, "");
    }

    private sealed class Records : WQProtoDatabase
    {
        protected override void Load(OrderedDictionary<string, ProtoData> into)
        {
            foreach (var item in (string[])["coin", "key", "market_prise", "YJ_A"])
                into[item] = new ProtoInventoryItem { maxInventoryCount = 1_000_000_000, icon = item };
        }
    }

    public ManualClock Time { get; } = new(new DateTime(2026, 5, 1, 8, 0, 0, DateTimeKind.Utc));

    public WQInventory Currency { get; }

    public MarketConfManager Tables { get; }

    public void Dispose() => App.Shutdown();

    /// <summary>Adds a shelf of the player's market, without a picture.</summary>
    [SuppressMessage("Performance", "CA1822", Justification = "It stands in this world.")]
    public MarketShelf AddShelf(int id)
    {
        var place = new SceneObject($"Shelf{id}") { Active = false };
        var shelf = place.Add<MarketShelf>();
        shelf.shelfId = id;
        place.Active = true;
        App.Frame(0.02f);
        return shelf;
    }

    /// <summary>Lets this many seconds pass in a single frame.</summary>
    public void Pass(double seconds)
    {
        Time.Advance(seconds);
        App.Frame(0.05f);
    }

    private static WQInventory Inventory(SceneObject player, string name)
    {
        var made = player.Add<WQInventory>();
        AuthoredMember.Find(typeof(WQInventory), "_name")!.Set(made, name);
        return made;
    }
}
