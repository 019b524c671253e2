namespace Shopvane;

/// <summary>Keeps a place in the saved game for orders on sale, which don't exist yet.</summary>
public class OrderHotSaleManager : Component, IUserBlobCallbacks2
{
    public string hotGoodId = "";

    public static OrderHotSaleManager? Instance { get; private set; }

    public override void Attached() => Instance = this;

    public BlobSaveDictionary? GetBlobDataToSave() => [];

    public void RestoreFromBlobData(OrderedMap membersAndValues) { }
}
