namespace Shopvane;

/// <summary>Tiles that nothing can stand on: (xcoords[i], ycoords[i]).</summary>
[ProtoDerivedFromData(122)]
public class ProtoMapObstruction : ProtoData
{
    [ProtoMember(2)] public int[]? xcoords { get; set; }
    [ProtoMember(3)] public int[]? ycoords { get; set; }
}
