using System.Numerics;

namespace Shopvane.Engine;

/// <summary>One part of a figure as it is drawn: its pictures, and the joint that it hangs on. All figures that wear it share it.</summary>
internal sealed class FigureDrawing
{
    private const float GoodsSize = 17f;

    public required AtlasSprite? Base;

    /// <summary>The pictures that colour the part, each with the place of its channel in the rig's list.</summary>
    public (AtlasSprite Mask, int Channel)[] Masks = [];

    public required int Joint;
    public required Vector2 Size, Pivot;
    public bool IsHead, IsFar, IsFlipped;

    /// <summary>Null when the designers drew no such picture.</summary>
    public static FigureDrawing? Of(FigureRig rig, string picture, int joint, bool isHead, bool isFar, bool isFlipped)
    {
        if (Goods(picture) is { } goods)
            return new FigureDrawing
            {
                Base = goods,
                Joint = joint,
                Size = new Vector2(GoodsSize),
                Pivot = new Vector2(GoodsSize / 2f + 1f, GoodsSize / 2f + 2.5f),
            };
        if (!rig.Parts.TryGetValue(picture, out var part))
            return null;
        return new FigureDrawing
        {
            Base = Assets.Load<Atlas>("characters")?[picture],
            Masks = rig.MasksOf(picture),
            Joint = joint,
            Size = part.Size,
            Pivot = part.Pivot,
            IsHead = isHead,
            IsFar = isFar,
            IsFlipped = isFlipped,
        };
    }

    /// <summary>A Fluent picture in a hand is written as "fluent/CODE".</summary>
    private static AtlasSprite? Goods(string picture) =>
        picture.StartsWith("fluent/", StringComparison.Ordinal) ? Assets.Load<Atlas>("fluent")?[picture["fluent/".Length..]] : null;
}
