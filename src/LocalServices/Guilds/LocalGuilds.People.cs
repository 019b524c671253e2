/*
 * Finds guilds and players in the stored book and reads or changes their values. The book has a
 * group "guilds" and a group "players", both keyed by id; the objects returned here are thin
 * wrappers around its maps, so changes made through them stay. A player's values exist twice,
 * independent of guilds under "players" and within a guild on the member's entry, and ChangeValues
 * treats both alike because the caller passes the owner.
 */
using QX.Vdk.GuildsModelV2;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

public sealed partial class LocalGuilds
{
    /// <summary>
    /// The list and its wrappers are new with each call, the maps inside are the stored ones.
    /// </summary>
    private List<LocalGuild> Guilds => [.. Group("guilds").Values.Cast<OrderedMap>().Select(static json => new LocalGuild(json))];

    private LocalGuild Find(string id) =>
        Group("guilds").GetValueOrDefault(id) is OrderedMap json ? new LocalGuild(json) : throw new GuildRefusal(ResultCode.GUILD_NOT_FOUND);

    /// <summary>
    /// Goes through all guilds and takes the first match, which relies on a player being in one
    /// guild at most. AskToJoin and InviteOrAccept check this before they let anybody in.
    /// </summary>
    private LocalGuild? GuildOf(string player) => Guilds.Find(guild => guild.Member(player) is not null);

    /// <summary>A player's data that doesn't depend on a guild. Created when it is first asked for.</summary>
    private LocalGuildPerson Person(string id)
    {
        var players = Group("players");
        if (players.GetValueOrDefault(id) is not OrderedMap json)
            players[id] = json = new LocalGuildPerson(id).Json;
        return new LocalGuildPerson(json);
    }

    /// <summary>
    /// The player's own entry is created if need be, but asking for an unknown id is refused, so
    /// that mere questions don't add players.
    /// </summary>
    private LocalGuildPerson Known(string player, string id) =>
        id == player || Group("players").ContainsKey(id) ? Person(id) : throw new GuildRefusal(ResultCode.PLAYER_NOT_FOUND);

    /// <summary>
    /// Also creates the player's entry and the empty map if they are missing, so even adding up a
    /// guild's currencies can write to the book.
    /// </summary>
    private OrderedMap CurrenciesOf(string player) => Person(player).Values("currencies");

    private OrderedMap Describe(LocalGuildPerson player, bool isOwn)
    {
        var described = new OrderedMap
        {
            ["playerId"] = player.Id,
            ["currencies"] = player.Values("currencies"),
            ["guilds"] = GuildOf(player.Id) is { } guild ? new List<object?> { DescribeMembership(guild, guild.Member(player.Id)!) } : new List<object?>(),
        };
        // Others see the currencies and the guild membership, but not the player's own attributes
        // and meta.
        if (!isOwn)
            return described;
        described["attributes"] = player.Values("attributes");
        described["meta"] = player.Values("meta");
        return described;
    }

    private static OrderedMap DescribeMembership(LocalGuild guild, LocalGuildPerson member) => new()
    {
        ["guildId"] = guild.Id,
        ["roles"] = member.Roles,
        ["currencies"] = member.Values("currencies"),
        ["attributes"] = member.Values("attributes"),
        ["meta"] = member.Values("meta"),
    };

    private OrderedMap DescribeFully(LocalGuild guild) => new()
    {
        ["assets"] = new OrderedMap { ["guildId"] = guild.Id, ["assets"] = new OrderedMap() },
        ["guild"] = guild.Describe(CurrenciesOf),
        ["members"] = guild.DescribeMembers(),
    };

    /// <summary>
    /// Reads or changes a player's values, within a guild or independent of one. Everybody may read currencies; only the player may do anything else.
    /// </summary>
    private (ResultCode, object?) ChangeValues(string player, string method, string id, LocalGuildPerson owner, string what, string[] rest, object? body)
    {
        Check(what is "attributes" or "currencies" or "meta", ResultCode.NOT_IMPLEMENTED);
        // And binds more tightly than or: the player's own values are open to every method, those
        // of others to reading currencies.
        Check(id == player || method == "GET" && what == "currencies", ResultCode.PERMISSION_DENIED);
        var values = owner.Values(what);
        switch (method, rest)
        {
            case ("GET", _):
                return Well(Choose(values, rest));
            case ("PUT", []):
                Merge(values, Map(body), what == "currencies");
                break;
            case ("DELETE", [var keys]):
                RemoveKeys(values, keys);
                break;
            case ("POST", ["transaction"]) when what == "currencies":
                return Well(Transact(values, body));
            default:
                throw new GuildRefusal(ResultCode.NOT_IMPLEMENTED);
        }
        // Changed currencies are answered with the owner's amounts. For attributes and meta the
        // answer describes the player as a whole, even if the change was made within a guild.
        return Well(what == "currencies" ? values : Describe(Person(player), isOwn: true));
    }

    /// <summary>
    /// One segment picks keys, in the order asked: "b,a,x" from a=1, b=2 gives b=2, a=1 and leaves
    /// out the unknown x. Any other number of segments gives the whole stored map, not a copy.
    /// </summary>
    private static OrderedMap Choose(OrderedMap values, string[] rest) =>
        rest is [var keys] ? new OrderedMap(keys.Split(',').Where(values.ContainsKey).Select(key => KeyValuePair.Create(key, values[key]))) : values;

    private static void RemoveKeys(OrderedMap values, string keys)
    {
        foreach (var key in keys.Split(','))
            values.Remove(key);
    }

    private static void Merge(OrderedMap values, OrderedMap news, bool isNumbers = false)
    {
        // Replaces values instead of adding to them, and leaves keys that aren't in the news
        // alone. As numbers, 5 over 3 gives 5, and -2 becomes 0.
        foreach (var (key, value) in news)
            values[key] = isNumbers ? Math.Max(0, LocalGuild.Number(value)) : value;
    }

    /// <summary>Makes all changes or none.</summary>
    private static List<object?> Transact(OrderedMap amounts, object? body)
    {
        // All steps work on this copy, so a Check that fails halfway leaves the amounts untouched.
        var changed = new OrderedMap(amounts);
        var done = new List<object?>();
        // A body that isn't a list counts as no actions and gives an empty result.
        foreach (var action in (body as List<object?> ?? []).Select(Map))
        {
            var name = $"{action.GetValueOrDefault("name")}";
            // Reads the balance from the copy, so each action sees those before it: from 10, a
            // change of -7 leaves 3, and a following -5 would give -2 and is refused together with
            // the first.
            var (change, balance) = (LocalGuild.Number(action.GetValueOrDefault("amount")), LocalGuild.Number(changed.GetValueOrDefault(name)));
            Check(name.Length > 0, ResultCode.CURRENCY_NAME_NOT_FOUND);
            Check(balance + change >= 0, ResultCode.TRANSACTION_INVALID_INSUFFICIENT_FUNDS);
            changed[name] = balance + change;
            done.Add(new OrderedMap
            {
                ["name"] = name,
                ["amount"] = change,
                ["comment"] = action.GetValueOrDefault("comment"),
                ["applied"] = true,
                ["transactionDate"] = Now,
                ["resultingBalance"] = balance + change,
            });
        }
        // Only reached when all actions have passed.
        Merge(amounts, changed);
        return done;
    }

    /// <summary>
    /// A missing group is created in the book, so the caller can add to the result directly.
    /// </summary>
    private OrderedMap Group(string key)
    {
        if (Book.GetValueOrDefault(key) is not OrderedMap group)
            Book[key] = group = [];
        return group;
    }

    private static void Touch(LocalGuild guild) => guild.Json["lastUpdated"] = Now;
}
