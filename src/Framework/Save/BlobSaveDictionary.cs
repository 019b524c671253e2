namespace Shopvane;

/// <summary>A section of saved state, filled by typed adds and then only read, in the order in which its keys were added.</summary>
public class BlobSaveDictionary : IDictionary
{
    private readonly OrderedDictionary<string, object?> internalDictionary = [];

    public BlobSaveDictionary() { }

    /// <param name="collection">The entries. Their keys must be strings.</param>
    /// <param name="deepCopy">Whether plain maps and lists in it are converted; if not, they are refused.</param>
    public BlobSaveDictionary(IDictionaryEnumerator collection, bool deepCopy = true)
    {
        while (collection.MoveNext())
            internalDictionary.Add((string)collection.Key, BlobSaveCollectionsUtil.Convert(collection.Value, deepCopy));
    }

    public int Count => internalDictionary.Count;

    public ICollection Keys => internalDictionary.Keys;

    public ICollection Values => internalDictionary.Values;

    public bool IsFixedSize => true;

    public bool IsReadOnly => true;

    bool ICollection.IsSynchronized => false;

    object ICollection.SyncRoot => ((ICollection)internalDictionary).SyncRoot;

    public object? this[object key]
    {
        get => internalDictionary[(key as string)!];
        set => throw new InvalidOperationException();
    }

    /// <summary>Unlike the other overloads, replaces an entry that is already there, and keeps its position.</summary>
    public void Add(string key, BlobSaveDictionary value) => internalDictionary[key] = value;

    public void Add(string key, BlobSaveList value) => internalDictionary.Add(key, value);

    public void Add(string key, bool value) => internalDictionary.Add(key, value);

    public void Add(string key, byte value) => internalDictionary.Add(key, value);

    public void Add(string key, double value) => internalDictionary.Add(key, value);

    public void Add(string key, short value) => internalDictionary.Add(key, value);

    public void Add(string key, int value) => internalDictionary.Add(key, value);

    public void Add(string key, long value) => internalDictionary.Add(key, value);

    public void Add(string key, sbyte value) => internalDictionary.Add(key, value);

    public void Add(string key, float value) => internalDictionary.Add(key, value);

    public void Add(string key, string? value) => internalDictionary.Add(key, value);

    public void Add(string key, ushort value) => internalDictionary.Add(key, value);

    public void Add(string key, uint value) => internalDictionary.Add(key, value);

    public void Add(string key, ulong value) => internalDictionary.Add(key, value);

    internal T Added<T>(string key, T value)
    {
        internalDictionary.Add(key, value);
        return value;
    }

    public bool Contains(object key) => internalDictionary.ContainsKey((key as string)!);

    public IDictionaryEnumerator GetEnumerator() => ((IDictionary)internalDictionary).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    void IDictionary.Add(object key, object? value) => throw new InvalidOperationException();

    void IDictionary.Clear() => throw new InvalidOperationException();

    void IDictionary.Remove(object key) => throw new InvalidOperationException();

    void ICollection.CopyTo(Array array, int index) => throw new InvalidOperationException();
}
