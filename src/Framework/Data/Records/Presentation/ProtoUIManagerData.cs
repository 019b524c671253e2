namespace Shopvane;

/// <summary>Atlases and dialog templates of the UI.</summary>
[ProtoDerivedFromData(120)]
public class ProtoUIManagerData : ProtoData
{
    [ProtoMember(2)] public string[]? atlasPrefabs { get; set; }
    [ProtoMember(3)] public string[]? dialogPrefabs { get; set; }
    [ProtoMember(4)] public string[]? alphaSplittedAtlases { get; set; }

    /// <summary>Template of a dialog by its class name.</summary>
    [ProtoMember(5)] public Dictionary<string, string>? prefabNameFromComponentType { get; set; }
}
