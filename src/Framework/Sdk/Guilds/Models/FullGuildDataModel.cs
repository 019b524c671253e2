/*
 * Combines three models, each loaded from its own part of the answer; SearchByPlayerIds returns
 * guilds in this form, while SearchByGuildName returns only the GuildDataModel.
 */
namespace QX.Vdk.GuildsModelV2;

/// <summary>A guild with everything that belongs to it.</summary>
public sealed class FullGuildDataModel : DataModel
{
    public GuildAssetsDataModel? Assets { get; private set; }

    public GuildDataModel? Guild { get; private set; }

    public GuildMembersDataModel? Members { get; private set; }

    protected override void Load(OrderedMap json)
    {
        Assets = DataModelHelpers.Model<GuildAssetsDataModel>(json, "assets");
        Guild = DataModelHelpers.Model<GuildDataModel>(json, "guild");
        Members = DataModelHelpers.Model<GuildMembersDataModel>(json, "members");
    }
}
