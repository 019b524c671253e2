using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>A player as such, as a member of a guild, or with a request or invitation that waits.</summary>
internal sealed class LocalGuildPerson(OrderedMap json)
{
    public const string Leader = "LEADER", Member = "MEMBER", Creator = "CREATOR", Requester = "REQUESTER", Invited = "INVITED";

    public LocalGuildPerson(string id, params List<object?> roles)
        : this(new OrderedMap { ["playerId"] = id, ["joinDate"] = LocalGuilds.Now, ["roles"] = roles })
    {
    }

    public OrderedMap Json => json;

    public string Id => (string)json["playerId"]!;

    public long JoinDate => (long)json["joinDate"]!;

    public List<object?> Roles => (List<object?>)json["roles"]!;

    public bool Is(string role) => Roles.Contains(role);

    /// <param name="what">"currencies", "attributes" or "meta".</param>
    public OrderedMap Values(string what)
    {
        if (json.GetValueOrDefault(what) is not OrderedMap values)
            json[what] = values = [];
        return values;
    }
}
