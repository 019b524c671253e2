namespace Shopvane;

public interface IUserBlobSummaryCallbacks
{
    OrderedMap GetBlobSummaryDataToSave();
}
