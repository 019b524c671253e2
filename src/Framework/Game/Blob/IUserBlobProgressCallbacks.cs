namespace Shopvane;

public interface IUserBlobProgressCallbacks
{
    int GetBlobProgressToSave();

    int GetBlobSubProgressToSave();

    OrderedMap GetBlobProgressDetailsToSave();
}
