/*
 * Wraps the JSON map of one guild and gives typed access to it. The map is the only state, so
 * several wrappers around the same map see each other's changes, and whatever is set here is part
 * of the stored data at once. Maps and lists that are missing are created in the JSON when first
 * read, so even reading can add an empty entry. Removing a member also keeps up the rule that a
 * guild with members has a leader.
 */
using System.Globalization;
using QX.Vdk.GuildsModelV2;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>A guild as the service keeps it.</summary>
internal sealed class LocalGuild(OrderedMap json)
{
    /// <summary>The part of a guild's data in which members may only write under their own id.</summary>
    public const string MembersData = "membersData";

    public LocalGuild(string id, OrderedMap attributes, OrderedMap meta)
        : this(new OrderedMap { ["guildId"] = id, ["attributes"] = attributes, ["meta"] = meta })
    {
    }

    public OrderedMap Json => json;

    public string Id => (string)json["guildId"]!;

    public OrderedMap Attributes => Map("attributes");

    public OrderedMap Meta => Map("meta");

    public OrderedMap OwnCurrencies => Map("currencies");

    /// <summary>
    /// A new list with each call, around the stored maps. Adding to this list changes nothing in
    /// the guild, so use Add and Remove; changing a person in it, such as their roles, does reach
    /// the guild.
    /// </summary>
    public List<LocalGuildPerson> Members => People("members");

    /// <summary>Players who have asked to join or are invited.</summary>
    public List<LocalGuildPerson> Pending => People("pending");

    public List<object?> Banned => List("banned");

    public string Name => $"{Attributes.GetValueOrDefault("name")}";

    /// <summary>
    /// A missing or unknown status counts as OPEN, so whoever writes the attribute has to check it
    /// first.
    /// </summary>
    public GuildInviteStatus InviteStatus =>
        Enum.TryParse<GuildInviteStatus>($"{Attributes.GetValueOrDefault("inviteStatus")}", out var status) ? status : GuildInviteStatus.OPEN;

    public bool IsFull => List("members").Count >= LocalGuilds.MostMembers;

    public LocalGuildPerson? Member(string player) => Members.Find(one => one.Id == player);

    public LocalGuildPerson? Wish(string player) => Pending.Find(one => one.Id == player);

    public void Add(LocalGuildPerson member) => List("members").Add(member.Json);

    public void AddWish(LocalGuildPerson somebody) => List("pending").Add(somebody.Json);

    public void Remove(string player)
    {
        // Must come first, so that the search for a leader below no longer sees the player who
        // goes.
        Remove("members", player);
        (Meta.GetValueOrDefault(MembersData) as OrderedMap)?.Remove(player);
        // A guild needs a leader: the member who joined first takes over.
        if (Members is [_, ..] left && !left.Exists(static one => one.Is(LocalGuildPerson.Leader)))
            left.MinBy(static one => one.JoinDate)!.Roles.Add(LocalGuildPerson.Leader);
    }

    public void RemoveWish(string player) => Remove("pending", player);

    /// <summary>What the guild owns and what its members have, added up.</summary>
    /// <param name="everywhere">Returns what a player has independent of any guild.</param>
    public OrderedMap Currencies(Func<string, OrderedMap> everywhere)
    {
        // A copy, so that adding up the members' amounts doesn't change what the guild itself
        // owns.
        var sums = new OrderedMap(OwnCurrencies);
        // If the guild owns 100 of a currency and a member has 5 independent of guilds and 7
        // within this one, the sum is 112.
        foreach (var member in Members)
            foreach (var (name, amount) in everywhere(member.Id).Concat(member.Values("currencies")))
                sums[name] = Number(sums.GetValueOrDefault(name)) + Number(amount);
        return sums;
    }

    /// <summary>
    /// Attributes and meta are the stored maps, not copies, so changing them in the description
    /// changes the guild. The currencies are a fresh sum.
    /// </summary>
    public OrderedMap Describe(Func<string, OrderedMap> everywhere) => new()
    {
        ["guildId"] = Id,
        ["name"] = Name,
        ["description"] = Attributes.GetValueOrDefault("description"),
        ["inviteStatus"] = InviteStatus,
        ["memberCount"] = List("members").Count,
        ["level"] = 1,
        ["active"] = true,
        ["lastUpdated"] = json.GetValueOrDefault("lastUpdated"),
        ["attributes"] = Attributes,
        ["meta"] = Meta,
        ["currencies"] = Currencies(everywhere),
    };

    public OrderedMap DescribeMembers() => new() { ["guildId"] = Id, ["memberCount"] = List("members").Count, ["members"] = List("members") };

    /// <summary>
    /// Null counts as 0 and the text "12" as 12, but a text that is no number throws.
    /// </summary>
    public static long Number(object? value) => value is null ? 0 : Convert.ToInt64(value, CultureInfo.InvariantCulture);

    private void Remove(string list, string player) => List(list).RemoveAll(one => new LocalGuildPerson((OrderedMap)one!).Id == player);

    private List<LocalGuildPerson> People(string list) => List(list).ConvertAll(static one => new LocalGuildPerson((OrderedMap)one!));

    private OrderedMap Map(string key)
    {
        // A value of another type is treated like a missing one and replaced by an empty map.
        if (json.GetValueOrDefault(key) is not OrderedMap map)
            json[key] = map = [];
        return map;
    }

    private List<object?> List(string key)
    {
        if (json.GetValueOrDefault(key) is not List<object?> list)
            json[key] = list = [];
        return list;
    }
}
