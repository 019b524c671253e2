using System.Numerics;

namespace Shopvane.Engine;

/// <summary>A thing in an overlay's window, or a row or column of them.</summary>
internal sealed class GuiBox
{
    public readonly List<GuiBox> Children = [];
    public bool IsRow, IsGroup;

    /// <summary>Shares the room that its row or column has left.</summary>
    public bool IsSpring;

    /// <summary>The least room that it needs.</summary>
    public Vector2 Size;

    /// <summary>Takes the whole width of its column, or what its row has left.</summary>
    public bool IsWide;

    /// <summary>From the upper left corner of the screen, in UI units.</summary>
    public Rect Place;

    public int Next;

    public void Measure(float gap)
    {
        var along = Children.Count > 1 ? gap * (Children.Count - 1) : 0f;
        var across = 0f;
        foreach (var c in Children)
        {
            along += IsRow ? c.Size.X : c.Size.Y;
            across = MathF.Max(across, IsRow ? c.Size.Y : c.Size.X);
        }
        Size = IsRow ? new Vector2(along, across) : new Vector2(across, along);
    }

    public void Arrange(Rect place, float gap)
    {
        Place = place;
        Next = 0;
        var springs = Children.Count(Grows);
        var free = IsRow ? place.Width - Size.X : place.Height - Size.Y;
        var at = IsRow ? place.X : place.Y;
        foreach (var c in Children)
        {
            var length = (IsRow ? c.Size.X : c.Size.Y) + (Grows(c) ? MathF.Max(0f, free / springs) : 0f);
            var room = IsRow
                ? new Rect(at, place.Y, length, c.IsGroup ? place.Height : c.Size.Y)
                : new Rect(place.X, at, c.IsGroup || c.IsWide ? place.Width : c.Size.X, length);
            if (c.IsGroup)
                c.Arrange(room, gap);
            else
                c.Place = room;
            at += length + gap;
        }
    }

    private bool Grows(GuiBox child) => child.IsSpring || IsRow && child.IsWide;
}
