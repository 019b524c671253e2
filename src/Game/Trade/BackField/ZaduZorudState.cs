namespace Shopvane;

/// <summary>How things stand at the field behind the hill.</summary>
public sealed class ZaduZorudState : SavedRecord
{
    public string webFarmName = "";

    /// <summary>Her level decides what she takes.</summary>
    public int webFarmLevel;

    /// <summary>In Unix seconds: from then on the truck drives again.</summary>
    public long nextSendTime;

    /// <summary>Parcels of the player's still stand before her door, and the truck with them.</summary>
    public bool packagesWaiting;

    /// <summary>On the truck.</summary>
    public List<ZaduZorudPackage> incoming = [];

    /// <summary>The most that fits into a parcel, by difficulty.</summary>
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
