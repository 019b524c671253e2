namespace Shopvane;

/// <summary>An order of the travelling salesman, made during the game.</summary>
public class ProtoTrollMerchantOrder : ProtoMerchantOrder
{
    [ProtoMember(7), RefersTo(typeof(ProtoInventoryItem))] public Dictionary<string, int>? cost { get; set; }
    [ProtoMember(8), RefersTo(typeof(ProtoInventoryItem))] public Dictionary<string, int>? reward { get; set; }

    /// <summary>"active", "completed", "collected", "expired" or "skipped".</summary>
    [ProtoMember(9)] public string? state { get; set; }

    [ProtoMember(10)] public long endtime { get; set; }
}
