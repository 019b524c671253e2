namespace HTTP;

/// <summary>Header lines in their order. Names are compared without regard to case, and may have several values.</summary>
public sealed class Headers
{
    private readonly List<KeyValuePair<string, List<string>>> headers = [];

    /// <summary>Every name that was ever added or asked for, in its first spelling.</summary>
    public List<string> Keys => headers.ConvertAll(static entry => entry.Key);

    /// <summary>The values themselves, not a copy: changing the list changes the header.</summary>
    public List<string> GetAll(string name)
    {
        foreach (var (known, values) in headers)
            if (known.Equals(name, StringComparison.OrdinalIgnoreCase))
                return values;
        var added = new List<string>();
        headers.Add(new KeyValuePair<string, List<string>>(name, added));
        return added;
    }

    /// <summary>The first value; empty when there is none.</summary>
    public string Get(string name) => GetAll(name).FirstOrDefault("");

    /// <exception cref="ArgumentException">There is a line break, which would begin another header.</exception>
    public void Add(string name, string value)
    {
        if ((name + value).AsSpan().IndexOfAny('\r', '\n') >= 0)
            throw new ArgumentException($"A line break in the header {name.ReplaceLineEndings(" ")}");
        GetAll(name).Add(value);
    }

    /// <summary>Replaces all values of a name.</summary>
    public void Set(string name, string value)
    {
        GetAll(name).Clear();
        Add(name, value);
    }

    /// <summary>Removes a name in exactly this spelling.</summary>
    public void Pop(string name) => headers.RemoveAll(entry => entry.Key == name);
}
