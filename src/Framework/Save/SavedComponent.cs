namespace Shopvane;

/// <summary>
/// A component with a part of its own in the saved game, named after its class. It lists once what it keeps, for writing and for
/// reading; the save finds it by itself. After a change call <see cref="WQGameManager.RequestSaveUserBlob"/>.
/// </summary>
public abstract class SavedComponent : Component, IUserBlobCallbacks2
{
    public virtual BlobSaveDictionary? GetBlobDataToSave() => SavedFields.Write(Exchange);

    /// <summary>What must happen around the reading goes into an override.</summary>
    public virtual void RestoreFromBlobData(OrderedMap membersAndValues) => Exchange(new SavedFields(membersAndValues));

    /// <inheritdoc cref="SavedRecord.Exchange"/>
    protected abstract void Exchange(SavedFields fields);
}
