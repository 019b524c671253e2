namespace Shopvane;

/// <summary>How things stand with the field behind the hill.</summary>
public sealed class ZaduZorudState : SavedRecord
{
    public string webFarmName = "";

    /// <summary>The field's level, which decides what it takes.</summary>
    public int webFarmLevel;

    /// <summary>When the truck can drive again, in Unix seconds.</summary>
    public long nextSendTime;

    /// <summary>Whether the player's parcels are still at the field, and the truck with them.</summary>
    public bool packagesWaiting;

    /// <summary>The parcels that the truck has brought back.</summary>
    public List<ZaduZorudPackage> incoming = [];

    /// <summary>The most pieces that fit into a parcel, by the goods' difficulty.</summary>
    public OrderedDictionary<string, int> limits = [];

    protected override void Exchange(SavedFields fields)
    {
        webFarmName = fields.Value("webFarmName", webFarmName);
        webFarmLevel = fields.Value("webFarmLevel", webFarmLevel);
        nextSendTime = fields.Value("nextSendTime", nextSendTime);
        packagesWaiting = fields.Value("packagesWaiting", packagesWaiting);
        limits = fields.Counts("limits", limits);
        fields.Records("incoming", incoming);
    }
}
