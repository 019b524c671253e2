/*
 * Supplies the figures that SaveUserBlobProgress adds up into Progress and SubProgress.
 */
namespace Shopvane;

public interface IUserBlobProgressCallbacks
{
    int GetBlobProgressToSave();

    int GetBlobSubProgressToSave();

    Dictionary<string, object?> GetBlobProgressDetailsToSave();
}
