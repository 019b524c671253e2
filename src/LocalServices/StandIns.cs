using QX.Vdk;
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
        ServiceAddresses.Current = ReadAddresses(Path.Combine(Paths.Data, "services.json"));
        DeviceInfo.Current = DeviceInfo.Current with { IsOnline = true };
        HTTP.Request.Handler = Web;
        GameCenter.Sdk = new LocalPublisher();
        // Who plays here is signed in to the local services, under the publisher's account.
        DaduClientV2.CurrentSessionObject = new QXUsersession { PlayerId = GameCenter.Sdk.getUid() };
        QXExperimentManager.Service = new LocalExperiments().Ask;
        SocialNet.Forms = new LocalForms();
    }

    private static ServiceAddresses ReadAddresses(string file)
    {
        var named = File.Exists(file) ? Json.ReadMap(File.ReadAllText(file)) ?? [] : [];
        var addresses = new ServiceAddresses
        {
            RuntimeValues = Named("runtimeValues", static () => LocalWebServer.Address + "runtime/"),
            WebServer = Named("webServer", static () => LocalWebServer.Address),
            WebServerAbroad = Named("webServerAbroad", static () => LocalWebServer.Address),
            GameServer = Named("gameServer", static () => Game.Gate.Address),
            GameServerAbroad = Named("gameServerAbroad", static () => Game.Gate.Address),
            GameServerHosts = (named.GetValueOrDefault("gameServerHosts") as List<object?>)?.OfType<string>().ToList() ?? [],
        };
        // This computer is there without a network too.
        return named.Count > 0 ? addresses : addresses with { IsNetworkOpen = static () => true };

        string Named(string key, Func<string> otherwise) => named.GetValueOrDefault(key) is string { Length: > 0 } address ? address : otherwise();
    }

    private static LocalWebServer MakeWebServer()
    {
        var server = new LocalWebServer();
        server.Add("runtime/liveRev.JSON", static _ => "1"u8.ToArray());
        server.Add("runtime/1.runtimeConfig.JSON", static _ => RuntimeValues());
        server.AddBetweenFrames("Vandrel/Tobo?logic=Tree", LocalTrees.Answer);
        return server;
    }

    /// <summary>What a live service would set, from a file that a designer edits.</summary>
    private static byte[] RuntimeValues()
    {
        var file = Path.Combine(Assets.Folder, "config", "runtime-values.json");
        return File.Exists(file) ? File.ReadAllBytes(file) : "{}"u8.ToArray();
    }
}
