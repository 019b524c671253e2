namespace Shopvane;

/// <summary>Another template for the objects of one record.</summary>
public class ProtoArtSwapRule
{
    [ProtoMember(1)] public string? id;
    [ProtoMember(2), RefersTo(typeof(SceneObject))] public string? prefab { get; set; }
    [ProtoMember(3)] public ProtoExpression? condition { get; set; }
    [ProtoMember(4)] public bool disabled { get; set; }
}
