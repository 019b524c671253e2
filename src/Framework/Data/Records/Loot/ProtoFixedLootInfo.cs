namespace Shopvane;

/// <summary>A drop of a loot table, and what all kinds of drops share.</summary>
public class ProtoFixedLootInfo
{
    [ProtoMember(1), RefersTo(typeof(ProtoInventoryItem))] public string? item;

    /// <summary>Used when the amount expression is empty; read it through <see cref="ProtoLootInfoExtensions"/>.</summary>
    [ProtoMember(2)] public int amount;

    /// <summary>Listed among the rewards shown to the player.</summary>
    [ProtoMember(3)] public bool showInUI { get; set; }

    /// <summary>How many items delay the next drop as much as one pickup does; 0 counts all as one.</summary>
    [ProtoMember(4)] public int dooberAmount;

    /// <summary>How often a player can get the drop from this table; 0 means no limit.</summary>
    [ProtoMember(5)] public int maxDoober;

    [ProtoMember(6)] public ProtoExpression? filterExpression { get; set; }
    [ProtoMember(7)] public ProtoExpression? amountExpression { get; set; }

    public KeyValuePair<string, int> ToKVP() => new(item!, amount);
}
