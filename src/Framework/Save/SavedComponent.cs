namespace Shopvane;

/// <summary>
/// A component with its own part of the saved game, named after its class. Its fields are listed once, for writing and for
/// reading; the save finds it by itself. After a change, call <see cref="WQGameManager.RequestSaveUserBlob"/>.
/// </summary>
public abstract class SavedComponent : Component, IUserBlobCallbacks2
{
    public virtual BlobSaveDictionary? GetBlobDataToSave() => SavedFields.Write(Exchange);

    /// <summary>Override this to do something before or after the fields are read.</summary>
    public virtual void RestoreFromBlobData(OrderedMap membersAndValues) => Exchange(new SavedFields(membersAndValues));

    /// <inheritdoc cref="SavedRecord.Exchange"/>
    protected abstract void Exchange(SavedFields fields);
}
