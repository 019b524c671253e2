namespace Shopvane;

/// <summary>What saved containers hold: each other, texts, switches, numbers and null.</summary>
public static class BlobSaveCollectionsUtil
{
    private const string Refusal = "You may only use BlobSaveDictionary, BlobSaveList, string, bool, null, or a numeric primitive type.";

    public static bool IsSupportedType(object? value) =>
        value is null or BlobSaveDictionary or BlobSaveList or string || value.GetType().IsPrimitive && value is not char;

    /// <summary>The value as a saved container can hold it: plain maps and lists become saved ones at every depth, or are refused.</summary>
    internal static object? Convert(object? value, bool deepCopy) => value switch
    {
        _ when IsSupportedType(value) => value,
        IDictionary map when deepCopy => new BlobSaveDictionary(map.GetEnumerator()),
        IList list when deepCopy => new BlobSaveList(list.GetEnumerator()),
        _ => throw new NotSupportedException(Refusal),
    };
}
