using System.Text;
using QX.Vdk;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>
/// Answers for all services outside the game, on this computer. A feature with a service of its own adds its answers here. "services.json" beside the
/// player's data can name real addresses instead, and say that there is no internet ("online": false).
/// </summary>
public static class StandIns
{
    private const string StorageFolder = "storageFolder";

    /// <summary>How long the start waits for the folder for second copies.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(3);

    private static readonly PerRun<LocalWebServer> WebServer = new(MakeWebServer);
    private static readonly PerRun<LocalAccounts> OwnAccounts = new(static () => new LocalAccounts(GameCenter.Sdk!.getUid));
    private static readonly PerRun<LocalGuilds> GuildService = new(static () => new LocalGuilds());
    private static readonly PerRun<LocalConversations> Talk = new(static () => new LocalConversations(Guilds, Realtime));
    private static readonly PerRun<LocalLeaderboards> Boards = new(static () => new LocalLeaderboards());
    private static readonly PerRun<LocalRealtime> Now = new(static () => new LocalRealtime());
    private static readonly PerRun<LocalStatistics> HeardStatistics = new(static () => new LocalStatistics());
    private static readonly Lazy<LocalGameLogic> LogicServer = new(() => new LocalGameLogic());

    private static readonly PerRun<LocalServiceCalls> ServiceCalls = new(static () => new LocalServiceCalls(Accounts.IsSession));

    public static LocalWebServer Web => WebServer.Value;

    /// <summary>Where services add the methods that they answer.</summary>
    public static LocalServiceCalls Calls => ServiceCalls.Value;

    public static LocalStatistics Statistics => HeardStatistics.Value;

    /// <summary>The social network where players have friends.</summary>
    public static LocalNetwork Network { get; private set; } = null!;

    public static LocalAccounts Accounts => OwnAccounts.Value;

    public static LocalGameLogic Game => LogicServer.Value;

    /// <summary>Keeps the second copies of the saved game.</summary>
    public static LocalStorage Storage { get; private set; } = null!;

    public static LocalGuilds Guilds => GuildService.Value;

    public static LocalLeaderboards Leaderboards => Boards.Value;

    public static LocalConversations Conversations => Talk.Value;

    public static LocalRealtime Realtime => Now.Value;

    private static string AddressFile => Path.Combine(Paths.Data, "services.json");

    public static void Start()
    {
        Valley.ReadAhead();
        ServiceMemory.ReadAhead();
        var named = ReadNames(AddressFile);
        ServiceAddresses.Current = ReadAddresses(named) with
        {
            ReceiptKey = Named(named, "receiptKey", static () => LocalEconomy.ReceiptKey),
            StorageSecret = Named(named, "storageSecret", Rng.StrongId),
        };
        DeviceInfo.Current = DeviceInfo.Current with { IsOnline = named.GetValueOrDefault("online") is not false };
        HTTP.Request.Handler = Web;
        var publisher = new LocalPublisher();
        (GameCenter.Sdk, GameCenter.Overseas) = (publisher, new LocalOverseas(publisher));
        GoogleSymble.isGoogle = named.GetValueOrDefault("abroad") is true;
        PaymentSDK.Service = new LocalPayment();
        // On Linux, the address of a Windows folder would be a new folder wherever the game was started, and the other way round.
        if (named.GetValueOrDefault(StorageFolder) is string chosen && Path.IsPathFullyQualified(chosen))
            OpenStorage(chosen);
        else
            // The player's files may have been brought from another computer, after somebody had tried the game here.
            OpenStorage(Path.GetFullPath(Path.Combine(Paths.Data, "..", DeviceInfo.Current.AppId + ".copies")), isOwner: LocalPublisher.IsSignedIn);
        Accounts.AddTo(Calls);
        new LocalEconomy(GameCenter.Sdk.getUid).AddTo(Calls);
        Statistics.AddTo(Calls);
        new LocalExperiments().AddTo(Calls);
        SocialNet.Forms = new LocalForms();
        Network = new LocalNetwork(Accounts, GameCenter.Sdk.getUid);
        Network.AddTo(Calls);
        QXMiSocial.channels[VDKSNID.QXXorb] = Network;
        VoomManager.Singleton.Dial = Realtime.Answer;
        Conversations.Serve(Calls, Accounts.PlayerOf);
    }

    /// <summary>The player whose token a request carries, or null.</summary>
    internal static string? PlayerOf(HttpRequestMessage request) => Accounts.PlayerWith(request.Headers.Authorization?.Parameter);

    /// <summary>Reads the addresses of the services. Those that the file doesn't name are on this computer.</summary>
    public static ServiceAddresses ReadAddresses(string file) => ReadAddresses(ReadNames(file));

    /// <summary>The path of a published file, or null.</summary>
    internal static string? PublishedFile(string name)
    {
        var folder = Json.ReadFile(AddressFile).GetValueOrDefault("publishedFolder") as string ?? "";
        var file = Path.Combine(folder, name);
        if (folder.Length > 0 && File.Exists(file))
            return file;
        var extra = Path.Combine(Assets.Folder, "extras", name);
        return File.Exists(extra) ? extra : null;
    }

    /// <summary>Opens a folder for second copies. The player whose copies are in it is the one who plays here, for all local services.</summary>
    /// <param name="folder">Its path.</param>
    /// <param name="isOwner">Whether the folder belongs to the player at this computer, even if it holds the copies of another one.</param>
    private static void OpenStorage(string folder, bool isOwner = false)
    {
        Storage = new LocalStorage(folder, ServiceAddresses.Current.StorageSecret);
        Storage.Written += ValleyPost.Hear;
        if (ServiceAddresses.Current.Storage.StartsWith(LocalWebServer.Address, StringComparison.Ordinal))
            ServiceAddresses.Current = ServiceAddresses.Current with { StorageFolder = folder, MoveStorage = MoveStorage };
        var publisher = (LocalPublisher)GameCenter.Sdk!;
        var (storage, isKnown, player) = (Storage, LocalPublisher.IsSignedIn, publisher.getUid());
        var welcome = Task.Run(() => storage.Welcome(player, isOwner));
        // Whoever has played here before stays the same player if the folder is on a network that doesn't answer.
        if (!isKnown || welcome.Wait(Patience))
            LocalPublisher.SignIn(welcome.GetAwaiter().GetResult());
    }

    private static void MoveStorage(string folder)
    {
        var named = Json.ReadFile(AddressFile);
        named[StorageFolder] = folder;
        AtomicFile.Write(AddressFile, Encoding.UTF8.GetBytes(Json.Write(named)));
        OpenStorage(folder);
        QXUsersessionManager.Reset();
    }

    private static OrderedMap ReadNames(string file)
    {
        var named = Json.ReadFile(file);
        if (named.Count == 0 && File.Exists(file))
            Log.Warning($"{Path.GetFileName(file)} names nothing that can be read: all services are on this computer");
        return named;
    }

    private static ServiceAddresses ReadAddresses(OrderedMap named)
    {
        var addresses = new ServiceAddresses
        {
            RuntimeValues = Named(named, "runtimeValues", static () => LocalWebServer.Address + "runtime/"),
            WebServer = Private(Named(named, "webServer", static () => LocalWebServer.Address)),
            WebServerAbroad = Private(Named(named, "webServerAbroad", static () => LocalWebServer.Address)),
            AccountServer = named.ContainsKey("accountServer") ? Private(Named(named, "accountServer", static () => "")) : "",
            GameServer = Named(named, "gameServer", static () => Game.Gate.Address),
            GameServerAbroad = Named(named, "gameServerAbroad", static () => Game.Gate.Address),
            GameServerHosts = (named.GetValueOrDefault("gameServerHosts") as List<object?>)?.OfType<string>().ToList() ?? [],
            Published = Private(Named(named, "published", static () => LocalWebServer.Address + "published/")),
            ServiceCalls = Private(Named(named, "serviceCalls", static () => LocalWebServer.Address + "calls")),
            MainHost = Named(named, "mainHost", static () => new Uri(LocalWebServer.Address).Host),
            Guilds = Private(Named(named, "guilds", static () => LocalWebServer.Address + "guilds")),
            Leaderboards = Private(Named(named, "leaderboards", static () => LocalWebServer.Address + "leaderboards")),
            LogLines = named.ContainsKey("logLines") ? Private(Named(named, "logLines", static () => "")) : "",
            AdEngine = Private(Named(named, "adEngine", static () => LocalWebServer.Address + "ads")),
            OnlineShop = named.ContainsKey("onlineShop") ? Private(Named(named, "onlineShop", static () => "")) : "",
            OnlineShopEndpoints = named.ContainsKey("onlineShopEndpoints") ? Private(Named(named, "onlineShopEndpoints", static () => "")) : "",
            Storage = Private(Named(named, "storage", static () => LocalWebServer.Address + "storage")),
        };
        // If all services are on this computer, they can be reached without a network.
        return named.Keys.Any(static name => name != StorageFolder) ? addresses : addresses with { IsNetworkOpen = static () => true };
    }

    private static string Named(OrderedMap named, string key, Func<string> otherwise) =>
        named.GetValueOrDefault(key) is string { Length: > 0 } address ? address : otherwise();

    /// <summary>Returns an address if it is safe to send names, photos, tokens and saved games there: it has to be on this computer or use https.</summary>
    private static string Private(string address)
    {
        if (address.StartsWith(LocalWebServer.Address, StringComparison.Ordinal)
            || Uri.TryCreate(address, UriKind.Absolute, out var uri) && (uri.IsLoopback || uri.Scheme == Uri.UriSchemeHttps))
            return address;
        Log.Warning($"{address} is not used: it is no https address");
        return "";
    }

    private static LocalWebServer MakeWebServer()
    {
        var server = new LocalWebServer();
        server.Add("runtime/liveRev.JSON", static _ => "1"u8.ToArray());
        server.Add("runtime/1.runtimeConfig.JSON", static _ => RuntimeValues());
        server.Add($"published/{QXConstants.AppVersionRequiredByOops}/oops", static _ => Apologies());
        server.Add("published/", static request => Published(request.RequestUri!));
        server.AddLater("calls", static request => Calls.Answer(request));
        server.Add("storage/", static request => Accounts.IsToken(request.Headers.Authorization?.Parameter) ? Storage.Answer(request) : LocalStorage.Stranger);
        server.AddBetweenFrames("leaderboards/", static request => Leaderboards.Answer(request));
        server.AddBetweenFrames("guilds/", static request => Guilds.Answer(request));
        server.AddBetweenFrames("Vandrel/Tobo?logic=Tree", LocalTrees.Answer);
        server.AddBetweenFrames("viral.php", ValleyPost.TakeInvitation);
        server.AddBetweenFrames("ads", LocalAdEngine.Answer);
        server.Add("ads/pictures/", LocalAdEngine.Picture);
        server.Add("Vandrel/Tobo", LocalProfiles.Answer);
        server.Add("vandrel/sendfile.php", LocalProfiles.TakePhoto);
        server.Add("vandrel/uploads/", static request => LocalProfiles.GivePhoto(request) ?? Published(request.RequestUri!));
        return server;
    }

    /// <summary>New content as the content builder's "publish" writes it. A designer names its folder in "services.json": {"publishedFolder": "…"}.</summary>
    private static byte[]? Published(Uri address) => PublishedFile(Path.GetFileName(address.AbsolutePath)) is { } file ? File.ReadAllBytes(file) : null;

    /// <summary>What we tell players after an outage: a list in a file that only exists when there is something to say.</summary>
    private static byte[]? Apologies()
    {
        var file = Path.Combine(Assets.Folder, "config", "apologies.json");
        if (!File.Exists(file))
            return null;
        var packed = Zip.Compress(File.ReadAllBytes(file));
        return Encoding.ASCII.GetBytes(Convert.ToBase64String([BlobScramble.Fold(packed), .. packed.AsSpan(2)]));
    }

    /// <summary>The values that a live service would set, from a file that a designer edits.</summary>
    private static byte[] RuntimeValues()
    {
        var file = Path.Combine(Assets.Folder, "config", "runtime-values.json");
        return File.Exists(file) ? File.ReadAllBytes(file) : "{}"u8.ToArray();
    }
}
