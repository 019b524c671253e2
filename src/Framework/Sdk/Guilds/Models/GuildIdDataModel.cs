/*
 * Carries the answer to Player.GetGuildId, which is a guild's id alone.
 */
namespace QX.Vdk.GuildsModelV2;

/// <summary>The id of a guild.</summary>
public sealed class GuildIdDataModel : DataModel
{
    public string? GuildId { get; private set; }

    protected override void Load(OrderedMap json)
    {
        GuildId = DataModelHelpers.Text(json, "guildId");
    }
}
