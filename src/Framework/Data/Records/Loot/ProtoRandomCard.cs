namespace Shopvane;

/// <summary>An item of a deck and its weight.</summary>
public class ProtoRandomCard
{
    [ProtoMember(1), RefersTo(typeof(ProtoInventoryItem))] public string? item;
    [ProtoMember(2)] public float chance;
}
