namespace QX.Vdk.GuildsModelV2;

/// <summary>What the game needs to know about a player at its start.</summary>
public sealed class SessionStartDataModel : DataModel
{
    public FullGuildDataModel? FullGuild { get; private set; }

    public OrderedDictionary<string, long>? LastActivities { get; private set; }

    public PlayerDataModel? User { get; private set; }

    protected override void Load(OrderedMap json)
    {
        FullGuild = DataModelHelpers.Model<FullGuildDataModel>(json, "fullGuild");
        LastActivities = DataModelHelpers.Amounts(json, "lastActivities");
        User = DataModelHelpers.Model<PlayerDataModel>(json, "user");
    }
}
