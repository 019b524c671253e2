namespace Shopvane;

public interface IUserBlobCallbacks2 : IUserBlobCallbacksBase
{
    BlobSaveDictionary? GetBlobDataToSave();

    void RestoreFromBlobData(OrderedMap membersAndValues);
}
