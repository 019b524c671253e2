namespace Shopvane;

/// <summary>An item of a deck and its weight.</summary>
public class ProtoRandomCard
{
    [ProtoMember(1)] public string? item;
    [ProtoMember(2)] public float chance;
}
