namespace Shopvane;

/// <summary>An object of the saved game. Its fields are listed once, for writing and for reading.</summary>
public abstract class SavedRecord
{
    public static T Load<T>(OrderedMap saved) where T : SavedRecord, new()
    {
        var record = new T();
        record.Exchange(new SavedFields(saved));
        return record;
    }

    public BlobSaveDictionary Save() => SavedFields.Write(Exchange);

    /// <summary>
    /// Set each field to what <see cref="SavedFields.Value(string, int, int)"/> returns: its own value when writing, the saved one when reading.
    /// </summary>
    protected abstract void Exchange(SavedFields fields);
}
