using System.Text.RegularExpressions;

namespace Shopvane.Engine;

/// <summary>
/// One picture of a figure. Braces in its name stand for what the figure wears, as in "hair-{hair}-side". A crowd changes its
/// clothes all the time, so all figures share the pictures that were found once, and each name is made only once.
/// </summary>
internal sealed partial class FigureLine(string picture, int joint, bool isHead, bool isFar, bool isFlipped)
{
    private const int LongestName = 128;

    /// <summary>The picture's name, split into plain texts and the fields between them; a text comes first.</summary>
    private readonly string[] pieces = Braces().Split(picture);

    private readonly Dictionary<string, FigureDrawing?> known = [];

    /// <summary>The picture for this outfit; none when the figure wears nothing of the kind.</summary>
    public FigureDrawing? Of(FigureRig rig, FigureLook look, FigureClip clip, string face)
    {
        Span<char> name = stackalloc char[LongestName];
        if (Write(name, rig, look, clip, face) is not { } length)
            return null;
        var lookup = known.GetAlternateLookup<ReadOnlySpan<char>>();
        if (lookup.TryGetValue(name[..length], out var found))
            return found;
        var written = name[..length].ToString();
        return known[written] = FigureDrawing.Of(rig, written, joint, isHead, isFar, isFlipped);
    }

    /// <summary>The picture's name, and the joint that it hangs on.</summary>
    public (string? Picture, int Joint) NameFor(FigureRig rig, FigureLook look, FigureClip clip, string face)
    {
        Span<char> name = stackalloc char[LongestName];
        return (Write(name, rig, look, clip, face) is { } length ? name[..length].ToString() : null, joint);
    }

    /// <summary>Writes the picture's name and returns its length; null when the figure wears nothing of the kind.</summary>
    private int? Write(Span<char> name, FigureRig rig, FigureLook look, FigureClip clip, string face)
    {
        var length = 0;
        for (var i = 0; i < pieces.Length; i++)
        {
            var piece = i % 2 == 0 ? pieces[i] : ValueOf(pieces[i], rig, look, clip, face);
            if (piece is null)
                return null;
            piece.CopyTo(name[length..]);
            length += piece.Length;
        }
        return length;
    }

    private static string? ValueOf(string field, FigureRig rig, FigureLook look, FigureClip clip, string face)
    {
        var near = clip.Item ?? (clip.Swaps ? null : look["near-item"]);
        var far = clip.Swaps ? look["near-item"] ?? look["far-item"] : look["far-item"];
        switch (field)
        {
            case "face":
                return face;
            case "lashes":
                return look["lashes"] ?? "";
            case "near-item":
                return near;
            case "far-item":
                return far;
            case "hand":
                return look["hand"] ?? (near is not null || far is not null || look["load"] is not null ? "grip" : "open");
            case "hair" when look["hat"] is { } hat && hat != "ears" && look["hair"] is { } hair:
                return rig.HatHair.GetValueOrDefault(hair, hair);
        }
        return look[field] ?? rig.TopField(look["top"], field) ?? rig.BottomField(look["bottom"], field);
    }

    [GeneratedRegex("[{}]")]
    private static partial Regex Braces();
}
