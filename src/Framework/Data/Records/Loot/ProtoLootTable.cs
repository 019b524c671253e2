namespace Shopvane;

/// <summary>What a chest, a harvest or a quest may give.</summary>
[ProtoDerivedFromData(201)]
public class ProtoLootTable : ProtoData
{
    /// <summary>Drops that are always granted if their filter allows it.</summary>
    [ProtoMember(2)] public ProtoFixedLootInfo[] fixedDrops = [];

    /// <summary>Drops that are granted when a roll falls within their rate.</summary>
    [ProtoMember(3)] public ProtoRandomLootInfo[] randomDrops = [];

    /// <summary>Drops whose chance and amount depend on the heroes taking part.</summary>
    [ProtoMember(4)] public ProtoHeroLootInfo[] heroDrops = [];

    public override string ToString() =>
        $"{id} @   FixedLoot: [{Join(fixedDrops)}]  RandomLoot: [{Join(randomDrops)}]  HeroLoot: [{Join(heroDrops)}]";

    private static string Join(ProtoFixedLootInfo[] drops) => string.Join(", ", drops.Select(drop => drop.GetType().Name));
}
