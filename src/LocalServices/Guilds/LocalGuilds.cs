using System.Text;
using QX.Vdk.GuildsModelV2;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>
/// Keeps the guilds and checks all rights: what players may do depends on who is signed in, never on what a request claims. Neighbours act through
/// <see cref="Ask"/>, by the same rules. Only used on the game's thread.
/// </summary>
public sealed partial class LocalGuilds
{
    private const int LargestPayload = 16 << 10, LongestName = 30;

    /// <summary>Holds the guilds in the saved game, too: the player may go on with it at another computer.</summary>
    private const string Copy = "AlliancesCopy";

    /// <summary>Tells copies that were made here from those of other computers.</summary>
    private const string Origin = "origin";

    /// <summary>Counts the changes, so that the later one of two copies from here is known.</summary>
    private const string Changes = "changes";

    /// <summary>The id that the game's own player has in the guilds.</summary>
    private const string Self = "self";

    private readonly ServiceMemory memory = new("guilds");
    private string lastCopy = "";

    /// <summary>A guild has lost its last member.</summary>
    public event Action<string>? Dissolved;

    public LocalGuilds() => ComeBackToToday();

    internal static long Now => WQTime.CurrentUnix() * 1000;

    /// <summary>What the service remembers. If the player goes on with a game from another computer, the guilds come from there.</summary>
    private OrderedMap Book
    {
        get
        {
            if (Prefs.GetString(Copy) is var copy && copy != lastCopy)
            {
                lastCopy = copy;
                if (Json.ReadMap(copy) is { } known)
                    GoOnWith(known);
            }
            // A player who chooses another computer's folder for copies goes on under the id that is known there.
            if (memory.Content.GetValueOrDefault(Self) is string before && before != Player)
                memory.Content = Json.ReadMap(Json.Write(memory.Content).Replace($"\"{before}\"", $"\"{Player}\"", StringComparison.Ordinal))!;
            return memory.Content;
        }
    }

    private static string Player => GameCenter.Sdk!.getUid();

    internal static int MostMembers => WQProtoDatabase.GetSetting("MaximumMembersPerAlliance") is { } most ? most : 30;

    /// <summary>Whether a player is in a guild, or left it within the last minute and may still say goodbye.</summary>
    public bool BelongsTo(string player, string guildId) =>
        Guilds.Exists(guild => guild.Id == guildId && (guild.Member(player) is not null || HasJustLeft(player, guildId)));

    /// <summary>The id of the player's guild, or null.</summary>
    public string? GuildIdOf(string player) => GuildOf(player)?.Id;

    /// <summary>All players in the same guild, including the player.</summary>
    public IEnumerable<string> MatesOf(string player) => GuildOf(player)?.Members.Select(static member => member.Id) ?? [];

    public bool Leads(string player, string guildId) =>
        Guilds.Exists(guild => guild.Id == guildId && guild.Member(player)?.Is(LocalGuildPerson.Leader) == true);

    /// <summary>Replaces a guild's text with the same text in another language, unless somebody has changed it meanwhile.</summary>
    public void Reword(string guildId, string attribute, string from, string to)
    {
        if (from == to || Guilds.Find(guild => guild.Id == guildId) is not { } guild || guild.Attributes.GetValueOrDefault(attribute) as string != from)
            return;
        guild.Attributes[attribute] = to;
        Save();
    }

    internal byte[] Answer(HttpRequestMessage request)
    {
        // Drops the beginning of the address: ".../guilds/app/id/".
        var address = request.RequestUri!;
        var path = address.AbsolutePath.Split("/app/", 2)[^1];
        path = path[(path.IndexOf('/', StringComparison.Ordinal) + 1)..] + address.Query;
        var body = request.Content is { } content ? new StreamReader(content.ReadAsStream()).ReadToEnd() : null;
        var answer = body?.Length > LargestPayload ? Refuse(ResultCode.INVALID_PARAMETERS)
            : StandIns.PlayerOf(request) is { } player ? Ask(player, request.Method.Method, path, body is null ? null : Json.Read(body))
            : Refuse(ResultCode.INVALID_TOKEN);
        return Encoding.UTF8.GetBytes(Json.Write(answer));
    }

    /// <param name="player">The player who asks.</param>
    /// <param name="method">An HTTP method such as "PUT".</param>
    /// <param name="path">Such as "guild/7/members".</param>
    /// <param name="body">A JSON tree.</param>
    /// <returns>"status", "code" and "data", as the game gets them.</returns>
    public OrderedMap Ask(string player, string method, string path, object? body = null)
    {
        var parts = path.Split('?', 2);
        try
        {
            var (code, data) = Obey(player, method, [.. parts[0].Split('/').Select(Uri.UnescapeDataString)], parts.Length > 1 ? parts[1] : "", body);
            if (method != "GET")
                Save();
            return new OrderedMap { ["status"] = "success", ["code"] = code, ["message"] = "", ["data"] = data };
        }
        catch (GuildRefusal refusal)
        {
            return Refuse(refusal.Code);
        }
        catch (Exception e) when (e is FormatException or OverflowException or InvalidCastException)
        {
            return Refuse(ResultCode.INVALID_PARAMETERS);
        }
    }

    private void Save()
    {
        Book.TryAdd(Origin, $"{Guid.NewGuid()}");
        Book[Self] = Player;
        Book[Changes] = CountIn(Book) + 1;
        lastCopy = Json.Write(Book);
        Prefs.SetString(Copy, lastCopy);
        memory.Save();
    }

    /// <summary>Takes the guilds from a copy, unless it was made here and is older than what is known: the game isn't saved as often.</summary>
    private void GoOnWith(OrderedMap copy)
    {
        var isFromHere = Equals(copy.GetValueOrDefault(Origin), memory.Content.GetValueOrDefault(Origin));
        // A copy from here is newer if the disk has refused the service's own file.
        if (isFromHere && CountIn(copy) <= CountIn(memory.Content))
            return;
        memory.Content = copy;
        if (!isFromHere)
            copy.Remove(Origin);
        ComeBackToToday();
    }

    private static long CountIn(OrderedMap book) => LocalGuild.Number(book.GetValueOrDefault(Changes));

    /// <summary>After the clock was set back, nobody may have joined in the future: such members would hear nothing.</summary>
    private void ComeBackToToday()
    {
        foreach (var one in Guilds.SelectMany(static guild => guild.Members.Concat(guild.Pending)).Where(static one => one.JoinDate > Now))
            one.Json["joinDate"] = Now;
    }

    private static OrderedMap Refuse(ResultCode code) => new() { ["status"] = "fail", ["code"] = code, ["message"] = "" };

    private (ResultCode Code, object? Data) Obey(string player, string method, string[] path, string query, object? body) => (method, path) switch
    {
        ("POST", ["guild"]) => Found(player, Map(body)),
        ("GET", ["guild", "search"]) => Well(Search(player, query)),
        ("POST", ["guild", "search", "byplayerid"]) => Well(SearchByPlayers(player, query, body as List<object?> ?? [])),
        (_, ["guild", var id, .. var rest]) => ObeyInGuild(player, method, Find(id), rest, query, body),
        (_, ["player", var id, "guild", var guild, var what, .. var rest]) =>
            ChangeValues(player, method, id, Find(guild).Member(id) ?? throw new GuildRefusal(ResultCode.PLAYER_NOT_IN_GUILD), what, rest, body),
        (_, ["player", _, "systemban"]) => throw new GuildRefusal(ResultCode.PERMISSION_DENIED),
        ("GET", ["player", var id]) => Well(Describe(Known(player, id), id == player)),
        ("GET", ["player", var id, "guildid"]) =>
            Well(new OrderedMap { ["guildId"] = GuildOf(Known(player, id).Id)?.Id ?? throw new GuildRefusal(ResultCode.GUILD_NOT_FOUND) }),
        ("GET", ["player", var id, "invites"]) => Well(Waiting(Own(player, id), LocalGuildPerson.Invited)),
        ("GET", ["player", var id, "requests"]) => Well(Waiting(Own(player, id), LocalGuildPerson.Requester)),
        ("GET", ["player", var id, "start"]) => Well(Begin(Own(player, id))),
        (_, ["player", var id, var what, .. var rest]) => ChangeValues(player, method, id, Known(player, id), what, rest, body),
        ("GET", ["config"]) => Well(new OrderedMap
        {
            ["appId"] = DeviceInfo.Current.AppId,
            ["requireUniqueGuildNames"] = true,
            ["maxMembersPerLevel"] = new OrderedMap { ["1"] = MostMembers },
        }),
        ("POST", ["config"]) => throw new GuildRefusal(ResultCode.PERMISSION_DENIED),
        _ => throw new GuildRefusal(ResultCode.NOT_IMPLEMENTED),
    };

    private (ResultCode, object?) Found(string player, OrderedMap wish)
    {
        var name = $"{wish.GetValueOrDefault("name")}".Trim();
        Check($"{wish.GetValueOrDefault("creatorPlayerId")}" == player, ResultCode.PERMISSION_DENIED);
        Check(name.Length is > 0 and <= LongestName, ResultCode.INVALID_PARAMETERS);
        Check(GuildOf(player) is null, ResultCode.PLAYER_ALREADY_IN_GUILD);
        Check(!Guilds.Exists(guild => guild.Name.Equals(name, StringComparison.OrdinalIgnoreCase)), ResultCode.GUILD_NAME_IN_USE);
        var id = LocalGuild.Number(Book.GetValueOrDefault("last")) + 1;
        Book["last"] = id;
        var attributes = new OrderedMap
        {
            ["name"] = name,
            ["description"] = $"{wish.GetValueOrDefault("description")}",
            ["inviteStatus"] = $"{wish.GetValueOrDefault("inviteStatus") ?? GuildInviteStatus.OPEN}",
        };
        var guild = new LocalGuild($"{id}", attributes, wish.GetValueOrDefault("meta") as OrderedMap ?? []);
        Group("guilds")[guild.Id] = guild.Json;
        Enter(guild, new LocalGuildPerson(player, LocalGuildPerson.Creator, LocalGuildPerson.Leader, LocalGuildPerson.Member));
        return (ResultCode.CREATE_SUCCESS, new OrderedMap { ["location"] = "guild/" + guild.Id, ["object"] = DescribeFully(guild) });
    }

    private void Enter(LocalGuild guild, LocalGuildPerson member)
    {
        Check(!guild.IsFull, ResultCode.GUILD_IS_FULL);
        foreach (var one in Guilds)
            one.RemoveWish(member.Id);
        guild.Add(member);
        Touch(guild);
    }

    private void Leave(LocalGuild guild, string player)
    {
        guild.Remove(player);
        var left = Person(player).Values("left");
        left.Clear();
        left[guild.Id] = Now;
        Touch(guild);
        if (guild.Members.Count > 0)
            return;
        Group("guilds").Remove(guild.Id);
        Dissolved?.Invoke(guild.Id);
    }

    private bool HasJustLeft(string player, string guildId) =>
        Person(player).Values("left").GetValueOrDefault(guildId) is long time && Now - time < 60_000;

    private OrderedMap Begin(string player)
    {
        var guild = GuildOf(player) ?? throw new GuildRefusal(ResultCode.PLAYER_NOT_IN_GUILD);
        return new OrderedMap { ["fullGuild"] = DescribeFully(guild), ["lastActivities"] = new OrderedMap(), ["user"] = Describe(Person(player), isOwn: true) };
    }

    private List<object?> Waiting(string player, string role) =>
        [.. Guilds.Where(guild => guild.Wish(player)?.Is(role) == true).Select(static guild => new OrderedMap { ["guildId"] = guild.Id })];

    private static (ResultCode, object?) Well(object? data) => (ResultCode.SUCCESS, data);

    private static void Check(bool isFine, ResultCode otherwise)
    {
        if (!isFine)
            throw new GuildRefusal(otherwise);
    }

    private static OrderedMap Map(object? body) => body as OrderedMap ?? throw new GuildRefusal(ResultCode.INVALID_PARAMETERS);

    /// <summary>Returns the id if it is the player's own, and refuses all others.</summary>
    private static string Own(string player, string id) => id == player ? id : throw new GuildRefusal(ResultCode.PERMISSION_DENIED);
}
