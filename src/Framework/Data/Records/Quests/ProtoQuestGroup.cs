namespace Shopvane;

/// <summary>A bracket of an event's leaderboard.</summary>
public class ProtoQuestGroup
{
    [ProtoMember(1)] public string? id;
    [ProtoMember(2)] public ProtoExpression? requirements;
    [ProtoMember(3), RefersTo(typeof(AtlasSprite))] public string? icon;
    [ProtoMember(4), RefersTo(typeof(Label))] public string? locKey;
    [ProtoMember(5)] public string? shortKey;
}
