namespace Shopvane;

/// <summary>A story posted to the social network; its id is the path of the object.</summary>
[ProtoDerivedFromData(223)]
public class ProtoFacebookObject : ProtoData
{
    [ProtoMember(2)] public string? action { get; set; }
    [ProtoMember(3), SpreadsheetColumnName("objectType")] public string? objtype { get; set; }
    [ProtoMember(4)] public string? image { get; set; }
}
