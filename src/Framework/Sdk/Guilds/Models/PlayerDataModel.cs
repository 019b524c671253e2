/*
 * Carries the answer to Player.Get and to several changes of a player's values.
 */
namespace QX.Vdk.GuildsModelV2;

/// <summary>A player, and the guilds that the player belongs to.</summary>
public sealed class PlayerDataModel : DataModel
{
    /// <summary>
    /// Each entry has its own currencies, attributes and meta for that guild; the properties of the
    /// same names below belong to the player outside all guilds.
    /// </summary>
    public List<GuildMembershipDataModel>? Guilds { get; private set; }

    public OrderedDictionary<string, long>? Currencies { get; private set; }

    public string? PlayerId { get; private set; }

    public OrderedMap? Attributes { get; private set; }

    public OrderedMap? Meta { get; private set; }

    protected override void Load(OrderedMap json)
    {
        Guilds = DataModelHelpers.Models<GuildMembershipDataModel>(json, "guilds");
        Currencies = DataModelHelpers.Amounts(json, "currencies");
        PlayerId = DataModelHelpers.Text(json, "playerId");
        Attributes = QXUtil.GetDictionary(json, "attributes");
        Meta = QXUtil.GetDictionary(json, "meta");
    }
}
