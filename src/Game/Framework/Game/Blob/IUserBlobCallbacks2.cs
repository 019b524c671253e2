/*
 * Lets a component give its state as names and values and take it back later.
 */
namespace Shopvane;

public interface IUserBlobCallbacks2 : IUserBlobCallbacksBase
{
    BlobSaveDictionary? GetBlobDataToSave();

    void RestoreFromBlobData(Dictionary<string, object?> membersAndValues);
}
