/*
 * Supplies the map that SaveUserBlobSummary writes to the preferences as JSON.
 */
namespace Shopvane;

public interface IUserBlobSummaryCallbacks
{
    Dictionary<string, object?> GetBlobSummaryDataToSave();
}
