namespace Shopvane;

/// <summary>Weighted items drawn one by one in a fixed cycle.</summary>
[ProtoDerivedFromData(230)]
public class ProtoDeckOfCards : ProtoData
{
    [ProtoMember(2)] public ProtoRandomCard[] cards = [];

    /// <summary>The number of draws in one full cycle.</summary>
    [ProtoMember(3)] public int deckSize;
}
