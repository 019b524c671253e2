namespace Shopvane;

/// <summary>A coin that lies at the companions' feet until somebody sweeps it up.</summary>
public sealed class GrooveCoinData : SavedRecord
{
    public string id = "";
    public float posX, posY, posZ;

    public Vector3 pos
    {
        get => new(posX, posY, posZ);
        set => (posX, posY, posZ) = (value.X, value.Y, value.Z);
    }

    protected override void Exchange(SavedFields fields)
    {
        id = fields.Value("id", id);
        posX = fields.Value("posX", posX);
        posY = fields.Value("posY", posY);
        posZ = fields.Value("posZ", posZ);
    }
}
