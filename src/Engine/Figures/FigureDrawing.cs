using System.Numerics;
using System.Text.RegularExpressions;

namespace Shopvane.Engine;

/// <summary>One part of a dressed figure: its pictures, its colours, and the joint that it hangs on.</summary>
internal sealed partial class FigureDrawing
{
    private const float GoodsSize = 17f;

    public required AtlasSprite? Base;
    public required (AtlasSprite Mask, ColorSet Tones)[] Masks;
    public required int Joint;
    public required Vector2 Size, Pivot;
    public bool IsHead, IsFar, IsFlipped;

    public static FigureDrawing[] Of(FigureRig rig, FigureSkeleton skeleton, FigureLook look, FigureClip clip, string face)
    {
        var parts = new List<FigureDrawing>();
        foreach (var line in skeleton.Lines)
        {
            if (Fill(line.Picture, rig, look, clip, face) is not { } picture)
                continue;
            if (Goods(picture) is { } goods)
                parts.Add(new FigureDrawing
                {
                    Base = goods,
                    Masks = [],
                    Joint = line.Joint,
                    Size = new Vector2(GoodsSize),
                    Pivot = new Vector2(GoodsSize / 2f + 1f, GoodsSize / 2f + 2.5f),
                });
            else if (rig.Parts.TryGetValue(picture, out var part))
                parts.Add(new FigureDrawing
                {
                    Base = Assets.Load<Atlas>("characters")?[picture],
                    Masks = MasksOf(rig, look, picture),
                    Joint = line.Joint,
                    Size = part.Size,
                    Pivot = part.Pivot,
                    IsHead = skeleton.Names[line.Joint] == "head",
                    IsFar = line.IsFar,
                    IsFlipped = line.IsFlipped,
                });
        }
        return [.. parts];
    }

    private static (AtlasSprite, ColorSet)[] MasksOf(FigureRig rig, FigureLook look, string picture) =>
        Array.ConvertAll(rig.MasksOf(picture), m => (m.Mask, rig.Colour(m.Channel, look.Colour(m.Channel))));

    /// <summary>A Fluent picture in a hand is written as "fluent/CODE".</summary>
    private static AtlasSprite? Goods(string picture) =>
        picture.StartsWith("fluent/", StringComparison.Ordinal) ? Assets.Load<Atlas>("fluent")?[picture["fluent/".Length..]] : null;

    private static string? Fill(string picture, FigureRig rig, FigureLook look, FigureClip clip, string face)
    {
        if (!picture.Contains('{'))
            return picture;
        var isComplete = true;
        var filled = Field().Replace(picture, match =>
        {
            var value = ValueOf(match.Groups[1].Value, rig, look, clip, face);
            isComplete &= value is not null;
            return value ?? "";
        });
        return isComplete ? filled : null;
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
        return look[field]
            ?? rig.FieldsOf("tops/" + look["top"])?.GetValueOrDefault(field)
            ?? rig.FieldsOf("bottoms/" + look["bottom"])?.GetValueOrDefault(field);
    }

    [GeneratedRegex(@"\{([^}]+)\}")]
    private static partial Regex Field();
}
