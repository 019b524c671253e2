namespace Shopvane;

/// <summary>An object of the saved game. What it keeps is listed once, for writing and for reading.</summary>
public abstract class SavedRecord
{
    public static T Load<T>(OrderedMap saved) where T : SavedRecord, new()
    {
        var record = new T();
        record.Exchange(new SavedFields(saved));
        return record;
    }

    public BlobSaveDictionary Save() => SavedFields.Write(Exchange);

    /// <summary>Each field takes what <see cref="SavedFields.Value(string, int, int)"/> gives: its own value when it is written, else the saved one.</summary>
    protected abstract void Exchange(SavedFields fields);
}
