/*
 * Draws one picture of an atlas into the unit square that its object's scale stretches to size.
 * Draw gets the picture from the caching Picture property and then goes one of three ways:
 * triangles for a partial round fill, one quad, or up to nine quads for a picture with borders.
 * Quads go through DrawPiece, which cuts and mirrors them only when fill or mirrored asks for it.
 * The sizing methods write the object's scale, which the next Draw reads back as the size.
 */
using System.Numerics;

namespace Shopvane.Engine;

/// <summary>A picture of an art kit. Those with borders stretch between them; the soft-shadow pad lies outside the body.</summary>
public class Sprite : Widget, IContentCheck
{
    [Authored]
    private string atlas = "ui";

    [Authored]
    private string sprite = "";

    /// <summary>The part that is shown, 0 to 1.</summary>
    public float fill = 1f;

    public FillDirection fillDirection;
    public bool mirrored;

    /// <summary>Stretches the whole picture, even one with borders.</summary>
    public bool plain;

    /// <summary>Grays the picture out.</summary>
    public bool gray;

    private AtlasSprite? picture;
    /// <summary>
    /// The count of atlas swaps at the last lookup. Once Atlas.Swaps differs, the getter drops the
    /// cached picture and looks it up anew.
    /// </summary>
    private int seenSwaps;
    /// <summary>
    /// The room that Fit last filled and the scale it left there. A scale that still equals Taken
    /// shows that nobody has resized the object since.
    /// </summary>
    private (Vector3 Room, Vector3 Taken) fit;

    /// <summary>The art kit.</summary>
    public string AtlasName
    {
        get => atlas;
        set
        {
            atlas = value;
            picture = null;
        }
    }

    /// <summary>The picture's name. A name that the kit lacks keeps the old picture.</summary>
    public string SpriteName
    {
        get => sprite;
        set
        {
            // The name is checked against the present kit, so when both change, AtlasName has to
            // be set first. An empty name skips the check and clears the picture.
            if (value.Length > 0 && Assets.Load<Atlas>(atlas)?[value] is null)
                return;
            sprite = value;
            picture = null;
        }
    }

    public AtlasSprite? Picture
    {
        get
        {
            if (seenSwaps != Atlas.Swaps)
                (picture, seenSwaps) = (null, Atlas.Swaps);
            // Only a found picture is kept; after a failed lookup, each read tries again.
            return picture ??= sprite.Length == 0 ? null : Assets.Load<Atlas>(atlas)?[sprite];
        }
    }

    public string? FindMistake() =>
        sprite.Length == 0 || Assets.Load<Atlas>(atlas)?[sprite] != null ? null : $"the art kit '{atlas}' has no picture '{sprite}'";

    /// <summary>
    /// Makes the picture as large as possible within the object's size, in its own proportions. The next
    /// picture gets the same room, unless somebody has changed the size meanwhile.
    /// </summary>
    public void Fit()
    {
        // In a room of 100 by 100, a picture of 200 by 50 leaves the scale at 100 by 25. Without
        // the remembered room, the next picture would have to fit into that strip.
        var room = fit.Taken == Owner.LocalScale ? fit.Room : Owner.LocalScale;
        MakeNativeSize();
        var own = Owner.LocalScale;
        Owner.LocalScale = own * MathF.Min(room.X / own.X, room.Y / own.Y);
        fit = (room, Owner.LocalScale);
    }

    /// <summary>Gives the object the picture's own size.</summary>
    public void MakeNativeSize()
    {
        if (Picture is { } p)
            Owner.LocalScale = new Vector3(p.BodySize, 1f);
    }

    /// <summary>The largest size within a square that keeps the picture's proportions.</summary>
    public void FitInto(float side)
    {
        // A body of 200 by 50 with side 100 becomes 100 by 25. Smaller pictures are enlarged in
        // the same way.
        if (Picture is { } p)
            Owner.LocalScale = new Vector3(p.BodySize * (side / MathF.Max(p.BodySize.X, p.BodySize.Y)), 1f);
    }

    protected internal override void Draw(DrawList list)
    {
        if (Picture is not { } p || fill <= 0f)
            return;
        if (gray)
            list.Colour(new ColorEffect(1f, 0f, Color.Clear));
        if (fillDirection == FillDirection.Around && fill < 1f)
        {
            DrawAround(list, p);
            return;
        }
        var size = Size;
        // Quads are in the object's own space, where the body is 1 wide, so the pad becomes a
        // share of the size: 8 units on a width of 80 give 0.1, and an area 1.2 wide.
        var pad = new Vector2(p.Pad) / size;
        var corner = -pivot.Share() - pad;
        var area = new Rect(corner.X, corner.Y, 1f + 2f * pad.X, 1f + 2f * pad.Y);
        if (plain || p.Borders == Vector4.Zero)
            DrawPiece(list, p, area, area, Rect.Whole);
        else
            DrawSliced(list, p, area, size);
    }

    private void DrawSliced(DrawList list, AtlasSprite p, in Rect area, Vector2 size)
    {
        // In the order left, top, right, bottom.
        var b = p.Borders;
        // Borders count from the pad's outer edge, so both pads add to their room. Two borders of
        // 30 in a full width of 40 shrink to 20 each and leave no middle.
        var full = size + new Vector2(2f * p.Pad);
        // Borders that don't fit into the body are squeezed evenly.
        var sx = MathF.Min(1f, full.X / MathF.Max(1e-4f, b.X + b.Z));
        var sy = MathF.Min(1f, full.Y / MathF.Max(1e-4f, b.Y + b.W));
        Span<float> xs = [area.X, area.X + b.X * sx / size.X, area.MaxX - b.Z * sx / size.X, area.MaxX];
        // Runs from the top down, because the texture's v starts at the top while the object's y
        // grows upward.
        Span<float> ys = [area.MaxY, area.MaxY - b.Y * sy / size.Y, area.Y + b.W * sy / size.Y, area.Y];
        Span<float> us = [0f, b.X / p.Size.X, 1f - b.Z / p.Size.X, 1f];
        Span<float> vs = [0f, b.Y / p.Size.Y, 1f - b.W / p.Size.Y, 1f];
        // A missing border or a squeezed-out middle gives a piece without width or height, which
        // is skipped.
        for (var y = 0; y < 3; y++)
            for (var x = 0; x < 3; x++)
                if (xs[x + 1] - xs[x] > 1e-6f && ys[y] - ys[y + 1] > 1e-6f)
                    DrawPiece(
                        list, p, area,
                        new Rect(xs[x], ys[y + 1], xs[x + 1] - xs[x], ys[y] - ys[y + 1]),
                        new Rect(us[x], vs[y], us[x + 1] - us[x], vs[y + 1] - vs[y]));
    }

    private void DrawPiece(DrawList list, AtlasSprite p, in Rect area, in Rect piece, in Rect uv)
    {
        if (fill < 1f || mirrored)
            DrawChanged(list, p, area, piece, uv);
        else
            list.Quad(p.Texture, uv, piece, color);
    }

    private void DrawChanged(DrawList list, AtlasSprite p, in Rect area, Rect piece, Rect uv)
    {
        // Cutting comes before mirroring, so a mirrored picture that fills from left to right
        // grows from the right.
        if (fill < 1f && !Cut(area, ref piece, ref uv))
            return;
        if (mirrored)
        {
            // Reflects the piece within the whole area, not in itself, so that the left border
            // changes places with the right one: in an area from 0 to 1, a piece from 0.1 to 0.3
            // moves to 0.7.
            piece = piece with { X = area.X + area.MaxX - piece.MaxX };
            uv = new Rect(uv.MaxX, uv.Y, -uv.Width, uv.Height);
        }
        list.Quad(p.Texture, uv, piece, color);
    }

    /// <summary>
    /// Trims the piece and its uv alike, so the picture is cut off, not squeezed. When nothing
    /// remains it returns false and leaves both unchanged.
    /// </summary>
    private bool Cut(Rect area, ref Rect piece, ref Rect uv)
    {
        var keep = area;
        switch (fillDirection)
        {
            case FillDirection.LeftToRight:
                keep = keep with { Width = area.Width * fill };
                break;
            case FillDirection.RightToLeft:
                keep = new Rect(area.MaxX - area.Width * fill, area.Y, area.Width * fill, area.Height);
                break;
            case FillDirection.BottomToTop:
                keep = keep with { Height = area.Height * fill };
                break;
            case FillDirection.TopToBottom:
                keep = new Rect(area.X, area.MaxY - area.Height * fill, area.Width, area.Height * fill);
                break;
        }
        var left = piece.Intersect(keep);
        if (left.Width <= 0f || left.Height <= 0f)
            return false;
        // The v offset is measured from the top edge: keeping the lower half of a full-height
        // piece starts v at 0.5.
        uv = new Rect(
            uv.X + (left.X - piece.X) / piece.Width * uv.Width,
            uv.Y + (piece.MaxY - left.MaxY) / piece.Height * uv.Height,
            left.Width / piece.Width * uv.Width,
            left.Height / piece.Height * uv.Height);
        piece = left;
        return true;
    }

    /// <summary>Draws a pie that closes clockwise from the top.</summary>
    private void DrawAround(DrawList list, AtlasSprite p)
    {
        // A multiple of 8, so that the body's corners, an eighth of a turn from the top, fall on
        // triangle edges and aren't cut off.
        const int Steps = 32;
        var body = Body;
        var middle = body.Center;
        Span<Vector3> points = stackalloc Vector3[3];
        Span<Vector2> uvs = stackalloc Vector2[3];
        Span<Color> colors = [color, color, color];
        var count = (int)MathF.Ceiling(fill * Steps);
        for (var i = 0; i < count; i++)
        {
            // The last triangle ends at fill itself, so the pie grows smoothly: 0.51 gives 17
            // triangles, the last one narrow.
            ReadOnlySpan<Vector2> corners = [middle, Edge(i / (float)Steps), Edge(MathF.Min(fill, (i + 1) / (float)Steps))];
            for (var k = 0; k < 3; k++)
            {
                points[k] = new Vector3(corners[k], 0f);
                uvs[k] = new Vector2((corners[k].X - body.X) / body.Width, (body.MaxY - corners[k].Y) / body.Height);
            }
            list.Triangle(p.Texture, points, uvs, colors);
        }

        Vector2 Edge(float share)
        {
            var (sin, cos) = MathF.SinCos(share * MathF.Tau);
            // Stretches the direction until it meets the edge of the square: 0.5 straight up,
            // about 0.707 towards a corner.
            var reach = 0.5f / MathF.Max(MathF.Abs(sin), MathF.Abs(cos));
            return middle + new Vector2(sin * reach * body.Width, cos * reach * body.Height);
        }
    }
}
