namespace Shopvane;

/// <summary>Tells what saved containers can hold: each other, texts, booleans, numbers and null.</summary>
public static class BlobSaveCollectionsUtil
{
    private const string Refusal = "You may only use BlobSaveDictionary, BlobSaveList, string, bool, null, or a numeric primitive type.";

    public static bool IsSupportedType(object? value) =>
        value is null or BlobSaveDictionary or BlobSaveList or string || value.GetType().IsPrimitive && value is not char;

    /// <summary>Converts a value for a saved container. Plain maps and lists are converted at every depth, or refused without a deep copy.</summary>
    internal static object? Convert(object? value, bool deepCopy) => value switch
    {
        _ when IsSupportedType(value) => value,
        IDictionary map when deepCopy => new BlobSaveDictionary(map.GetEnumerator()),
        IList list when deepCopy => new BlobSaveList(list.GetEnumerator()),
        _ => throw new NotSupportedException(Refusal),
    };
}
