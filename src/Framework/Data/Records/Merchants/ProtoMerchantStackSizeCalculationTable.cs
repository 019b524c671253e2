namespace Shopvane;

/// <summary>How many units an offer asks for, by difficulty of the item.</summary>
[ProtoDerivedFromData(220)]
public class ProtoMerchantStackSizeCalculationTable : ProtoData
{
    [ProtoMember(2)] public int difficulty { get; set; }
    [ProtoMember(3)] public int startMinSize { get; set; }
    [ProtoMember(4)] public int levelToMaxInc { get; set; }
    [ProtoMember(5)] public int levelToMinInc { get; set; }
    [ProtoMember(6)] public float minSizeInc { get; set; }
    [ProtoMember(7)] public int startMaxSize { get; set; }
    [ProtoMember(8)] public float maxSizeInc { get; set; }
    [ProtoMember(9)] public string? merchantType { get; set; }
    [ProtoMember(10)] public int max { get; set; }
}
