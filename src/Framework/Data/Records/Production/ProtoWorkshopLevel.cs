namespace Shopvane;

/// <summary>A level of the workshops of one group; its id is "group,level".</summary>
[ProtoDerivedFromData(226)]
public class ProtoWorkshopLevel : ProtoData
{
    /// <summary>How many units one job can have.</summary>
    [ProtoMember(2)] public int limit { get; set; }

    [ProtoMember(3), RefersTo(typeof(ProtoInventoryItem))] public KeyValuePair<string, int>[]? upgradeCosts { get; set; }

    /// <summary>Share of the unit time that every further unit of a job takes.</summary>
    [ProtoMember(4)] public float timeDiscount { get; set; }

    /// <summary>At 0.9, each further unit of a job lowers the ingredients of every unit by a tenth.</summary>
    [ProtoMember(5)] public float ingredientDiscount { get; set; }
}
