namespace Shopvane;

/// <summary>A list inside saved state, filled by typed adds and then only read.</summary>
public class BlobSaveList : IList
{
    private readonly List<object?> internalList = [];

    public BlobSaveList() { }

    /// <param name="collection">The elements of the list.</param>
    /// <param name="deepCopy">Whether plain maps and lists in it are converted; if not, they are refused.</param>
    public BlobSaveList(IEnumerator collection, bool deepCopy = true)
    {
        while (collection.MoveNext())
            internalList.Add(BlobSaveCollectionsUtil.Convert(collection.Current, deepCopy));
    }

    public int Count => internalList.Count;

    public bool IsFixedSize => true;

    public bool IsReadOnly => true;

    bool ICollection.IsSynchronized => false;

    object ICollection.SyncRoot => ((ICollection)internalList).SyncRoot;

    public object? this[int index]
    {
        get => internalList[index];
        set => throw new InvalidOperationException();
    }

    public void Add(BlobSaveDictionary value) => internalList.Add(value);

    public void Add(BlobSaveList value) => internalList.Add(value);

    public void Add(bool value) => internalList.Add(value);

    public void Add(byte value) => internalList.Add(value);

    public void Add(double value) => internalList.Add(value);

    public void Add(short value) => internalList.Add(value);

    public void Add(int value) => internalList.Add(value);

    public void Add(long value) => internalList.Add(value);

    public void Add(sbyte value) => internalList.Add(value);

    public void Add(float value) => internalList.Add(value);

    public void Add(string? value) => internalList.Add(value);

    public void Add(ushort value) => internalList.Add(value);

    public void Add(uint value) => internalList.Add(value);

    public void Add(ulong value) => internalList.Add(value);

    public bool Contains(object? value) => internalList.Contains(value);

    public int IndexOf(object? value) => internalList.IndexOf(value);

    public void CopyTo(Array array, int index) => ((ICollection)internalList).CopyTo(array, index);

    public IEnumerator GetEnumerator() => internalList.GetEnumerator();

    int IList.Add(object? value) => throw new InvalidOperationException();

    void IList.Clear() => throw new InvalidOperationException();

    void IList.Insert(int index, object? value) => throw new InvalidOperationException();

    void IList.Remove(object? value) => throw new InvalidOperationException();

    void IList.RemoveAt(int index) => throw new InvalidOperationException();
}
