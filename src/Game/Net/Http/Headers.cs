namespace HTTP;

/// <summary>Header lines in their order; names compare without regard to case, and may come more than once.</summary>
public sealed class Headers
{
    private readonly List<KeyValuePair<string, string>> lines = [];

    public IEnumerable<KeyValuePair<string, string>> Lines => lines;

    public IEnumerable<string> GetAll(string name) => lines.Where(line => Is(line, name)).Select(static line => line.Value);

    /// <summary>The first value; empty when there is none.</summary>
    public string Get(string name) => GetAll(name).FirstOrDefault("");

    public bool Contains(string name) => lines.Exists(line => Is(line, name));

    public void Add(string name, string value) => lines.Add(new KeyValuePair<string, string>(name, value));

    /// <summary>The only value from now on.</summary>
    public void Set(string name, string value)
    {
        Pop(name);
        Add(name, value);
    }

    public void Pop(string name) => lines.RemoveAll(line => Is(line, name));

    private static bool Is(KeyValuePair<string, string> line, string name) => line.Key.Equals(name, StringComparison.OrdinalIgnoreCase);
}
