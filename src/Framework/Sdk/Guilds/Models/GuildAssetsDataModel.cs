/*
 * Reads a guild's assets and leaves them as an untyped map, so callers have to check the values'
 * types.
 */
namespace QX.Vdk.GuildsModelV2;

/// <summary>What a guild owns.</summary>
public sealed class GuildAssetsDataModel : DataModel
{
    public OrderedMap? Assets { get; private set; }

    public string? GuildId { get; private set; }

    protected override void Load(OrderedMap json)
    {
        Assets = QXUtil.GetDictionary(json, "assets");
        GuildId = DataModelHelpers.Text(json, "guildId");
    }
}
