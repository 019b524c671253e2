namespace Shopvane;

/// <summary>Keeps a place in the save for orders on sale, of which there are none yet.</summary>
public class OrderHotSaleManager : Component, IUserBlobCallbacks2
{
    public string hotGoodId = "";

    public static OrderHotSaleManager? Instance { get; private set; }

    public override void Attached() => Instance = this;

    public BlobSaveDictionary? GetBlobDataToSave() => [];

    public void RestoreFromBlobData(OrderedMap membersAndValues) { }
}
