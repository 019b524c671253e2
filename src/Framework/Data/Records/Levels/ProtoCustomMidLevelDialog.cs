namespace Shopvane;

/// <summary>A reward between two levels.</summary>
[ProtoDerivedFromData(233)]
public class ProtoCustomMidLevelDialog : ProtoData
{
    [ProtoMember(2)] public int xpRequirement { get; set; }
    [ProtoMember(3), RefersTo(typeof(ProtoLootTable))] public string? lootTableId { get; set; }
    [ProtoMember(4), RefersTo(typeof(Label))] public string? customTitle { get; set; }
    [ProtoMember(5), RefersTo(typeof(ProtoLootTable))] public string? lootTableId2 { get; set; }
    [ProtoMember(6), RefersTo(typeof(ProtoLootTable))] public string? lootTableId3 { get; set; }
}
