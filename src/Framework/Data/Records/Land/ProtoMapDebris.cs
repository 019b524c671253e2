namespace Shopvane;

/// <summary>Tiles kept free of scattered debris: (xcoords[i], ycoords[i]).</summary>
[ProtoDerivedFromData(126)]
public class ProtoMapDebris : ProtoData
{
    [ProtoMember(2)] public int[]? xcoords { get; set; }
    [ProtoMember(3)] public int[]? ycoords { get; set; }
}
