using System.Text;

namespace QXMondraPlugin;

public enum JsonType
{
    Value_Number,
    Value_String,
    Array,
    Object,
}

/// <summary>A node of a tree that can be changed. What a kind of node can't do throws a <see cref="NotImplementedException"/>.</summary>
public abstract class JsonNode
{
    public abstract JsonType Type { get; }

    public virtual bool IsNull => false;

    public virtual double AsDouble() => throw new NotImplementedException();

    public virtual int AsInt() => throw new NotImplementedException();

    public virtual bool AsBool() => throw new NotImplementedException();

    public virtual string? AsString() => throw new NotImplementedException();

    public virtual List<JsonNode> AsList() => throw new NotImplementedException();

    public virtual OrderedDictionary<string, JsonNode> AsDict() => throw new NotImplementedException();

    /// <summary>The node that a path such as <c>data.list[2].name</c> or <c>a["b.c"]</c> leads to, or null.</summary>
    public virtual JsonNode? Get(string path) => path.Length == 0 ? this : null;

    /// <summary>The value at a path, or the default if the path leads nowhere.</summary>
    /// <exception cref="InvalidOperationException">The value there is of another kind.</exception>
    public T Get<T>(string path, T defaultV)
    {
        if (Get(path) is not { } node)
            return defaultV;
        object? value = defaultV switch
        {
            bool => node.AsBool(),
            double => node.AsDouble(),
            int => node.AsInt(),
            string => node.AsString(),
            _ => throw new ArgumentException($"{path} cannot be read as {typeof(T).Name}"),
        };
        return (T)value!;
    }

    /// <summary>The tree as compact JSON.</summary>
    public override string ToString() => Write(JsonStyle.Compact);

    public string Write(JsonStyle style)
    {
        var text = new StringBuilder();
        Write(text, style, 0);
        return text.ToString();
    }

    internal abstract void Write(StringBuilder text, JsonStyle style, int indent);
}
