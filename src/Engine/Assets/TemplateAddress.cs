namespace Shopvane.Engine;

/// <summary>
/// "#Path/To/Object:Component.member" taken apart. The path begins at the root of the file it stands in,
/// or with "./" and "../" at the object that it is written on.
/// </summary>
internal readonly record struct TemplateAddress(string Path, string? Component, string? Member)
{
    /// <param name="text">The address, including its "#".</param>
    /// <param name="withMember">Whether the text ends in a field or method. It can't be guessed: object names may contain dots themselves.</param>
    public static TemplateAddress Parse(string text, bool withMember)
    {
        var rest = text[1..];
        string? member = null, component = null;
        if (withMember && rest.LastIndexOf('.') is >= 0 and var dot && dot > rest.LastIndexOf('/'))
        {
            member = rest[(dot + 1)..];
            rest = rest[..dot];
        }
        if (rest.LastIndexOf(':') is >= 0 and var colon)
        {
            if (colon + 1 < rest.Length)
                component = rest[(colon + 1)..];
            rest = rest[..colon];
        }
        return new TemplateAddress(rest, component, member);
    }

    public SceneObject? Find(SceneObject root, SceneObject holder)
    {
        var o = root;
        foreach (var name in Path.Split('/', StringSplitOptions.RemoveEmptyEntries))
        {
            if (name is "." or ".." && ReferenceEquals(o, root))
                o = holder;
            var next = name switch
            {
                "." => o,
                ".." => o.Parent,
                _ => o.Find(name),
            };
            if (next is null)
                return null;
            o = next;
        }
        return o;
    }
}
