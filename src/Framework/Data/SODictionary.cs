using System.Diagnostics.CodeAnalysis;

namespace Shopvane;

/// <summary>A dictionary of untyped values that are read back as one type.</summary>
public class SODictionary<T> : Dictionary<string, object?>
{
    public new T this[string key]
    {
        get => (T)base[key]!;
        set => base[key] = value;
    }

    public void Add(string key, T value) => base.Add(key, value);

    /// <summary>False for a missing key. A value of another type throws.</summary>
    public bool TryGetValue(string key, [MaybeNullWhen(false)] out T value)
    {
        var found = base.TryGetValue(key, out var stored);
        value = found ? (T)stored! : default;
        return found;
    }
}
