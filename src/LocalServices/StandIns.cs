using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>
/// All services outside the game, answered on this computer. A feature with a service of its own adds its answers here.
/// "services.json" beside the player's data can name real addresses instead.
/// </summary>
public static class StandIns
{
    private static readonly Lazy<LocalWebServer> WebServer = new(MakeWebServer);
    private static readonly Lazy<LocalGameLogic> LogicServer = new(() => new LocalGameLogic());

    public static LocalWebServer Web => WebServer.Value;

    public static LocalGameLogic Game => LogicServer.Value;

    public static void Start()
    {
        var named = ReadAddresses(Path.Combine(Paths.Data, "services.json"));
        ServiceAddresses.Current = new ServiceAddresses
        {
            RuntimeValues = named.RuntimeValues is { Length: > 0 } values ? values : LocalWebServer.Address + "runtime/",
            WebServer = named.WebServer is { Length: > 0 } web ? web : LocalWebServer.Address,
            GameServer = named.GameServer is { Length: > 0 } game ? game : Game.Gate.Address,
        };
        WebRequest.Handler = Web;
        HTTP.Request.Handler = new LocalWebServer(Web, HTTP.Request.MakeHandler());
        GameCenter.Sdk = new LocalPublisher();
    }

    private static ServiceAddresses ReadAddresses(string file)
    {
        if (!File.Exists(file) || Json.ReadMap(File.ReadAllText(file)) is not { } map)
            return new ServiceAddresses();
        return new ServiceAddresses
        {
            RuntimeValues = QXUtil.GetOrDefault(map, "runtimeValues", ""),
            WebServer = QXUtil.GetOrDefault(map, "webServer", ""),
            GameServer = QXUtil.GetOrDefault(map, "gameServer", ""),
        };
    }

    private static LocalWebServer MakeWebServer()
    {
        var server = new LocalWebServer();
        server.Add("runtime/liveRev.JSON", static _ => "1"u8.ToArray());
        server.Add("runtime/1.runtimeConfig.JSON", static _ => RuntimeValues());
        return server;
    }

    /// <summary>What a live service would set, from a file that a designer edits.</summary>
    private static byte[] RuntimeValues()
    {
        var file = Path.Combine(Assets.Folder, "config", "runtime-values.json");
        return File.Exists(file) ? File.ReadAllBytes(file) : "{}"u8.ToArray();
    }
}
