namespace Shopvane.Engine;

/// <summary>Something wrong in a content file, written the way compilers do so that editors can jump there.</summary>
public sealed record ContentError(string File, int Line, string Code, string Text)
{
    public override string ToString() => $"{File}({Line}): error {Code}: {Text}";
}
