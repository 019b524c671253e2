using System.Text;

namespace QXMondraPlugin;

/// <summary>How a tree is written: as JSON or as a PHP array, in one line or with one line for each entry.</summary>
public sealed record JsonStyle(bool IsPhp = false, bool HasLines = false)
{
    private const int Step = 4;

    public static JsonStyle Compact { get; } = new();

    /// <summary>Writes the entries between their brackets. Those of the root are not indented.</summary>
    internal void WriteAll<T>(StringBuilder text, int indent, string brackets, IReadOnlyCollection<T> entries, Action<T, int> write)
    {
        text.Append(IsPhp ? "Array(" : brackets[..1]);
        NewLine();
        var left = entries.Count;
        foreach (var entry in entries)
        {
            Indent();
            write(entry, indent + Step);
            if (--left > 0)
                text.Append(',');
            NewLine();
        }
        Indent();
        text.Append(IsPhp ? ")" : brackets[1..]);

        void NewLine() => text.Append(HasLines ? "\n" : "");

        void Indent() => text.Append(' ', HasLines ? indent : 0);
    }
}
