namespace Shopvane;

/// <summary>A mastery level of a prized animal. The data lists them in ascending order.</summary>
public class ProtoMasteryLevel
{
    [ProtoMember(1)] public int masteryLevel { get; set; }
    [ProtoMember(2)] public int masteryPointsRequirement { get; set; }
    [ProtoMember(3)] public int desiredMins { get; set; }
    [ProtoMember(4), RefersTo(typeof(ProtoLootTable))] public string? lootTableId { get; set; }
}
