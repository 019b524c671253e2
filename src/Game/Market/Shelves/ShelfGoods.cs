using System.Text.Json;

namespace Shopvane;

/// <summary>Draws a shelf's goods in its slots, row by row from the top; what is sold leaves an empty place.</summary>
public class ShelfGoods : Renderer
{
    private static readonly string[] KindNames = ["", "cooler", "freezer", "bread", "toy", "fruit"];
    private static readonly PerRun<Dictionary<string, Row[]>> Slots = new(ReadSlots);

    private readonly record struct Row(float X, float Y, float Step, int Count, float Size)
    {
        /// <summary>The same row with more goods, which are smaller and closer together.</summary>
        public Row Fuller(int more) =>
            this with { Count = Count + more, Step = Step * (Count - 1) / (Count + more - 1), Size = Size * (1f - 0.05f * more) };
    }

    private const float PopSeconds = 0.22f;

    private Prop? shelf;
    private AtlasSprite? picture, shadow;
    private Row[] rows = [];
    private int places;
    private (int Kind, int Level) look;

    /// <summary>How many places are taken; while goods come or go, those beyond it grow or shrink.</summary>
    private int shown;
    private int shownBefore;
    private double changedAt = double.NegativeInfinity;

    private Prop Shelf => shelf ??= Owner.GetOrAdd<Prop>();

    /// <summary>The height of the shelf, from the floor to its top.</summary>
    public float Height => Shelf.Size.Y - Shelf.foot;

    /// <param name="kind">The kind of shelf, 1 to 5.</param>
    /// <param name="level">The shelf's level, 1 to 10: it looks bigger from 4 and from 7 on, and fuller with each between.</param>
    /// <param name="goodsSprite">The picture of what lies on it; null when nothing does.</param>
    /// <param name="count">How many units are left.</param>
    /// <param name="capacity">How many it holds when full.</param>
    /// <returns>Whether places were filled or emptied.</returns>
    public bool Show(int kind, int level, string? goodsSprite, float count, int capacity)
    {
        if (look != (kind, level))
            Build(kind, level);
        if (goodsSprite is not null)
            picture = Assets.Load<Atlas>("fluent")?[goodsSprite] ?? Assets.Load<Atlas>("items")?[goodsSprite];
        // The last units stay visible until they are really gone.
        var now = count <= 0f || capacity <= 0 ? 0 : Math.Clamp((int)MathF.Ceiling(count / capacity * places), 1, places);
        if (now == shown)
            return false;
        (shownBefore, shown, changedAt) = (shown, now, Clock.Time);
        return true;
    }

    protected override void Draw(DrawList list)
    {
        var grown = (float)Math.Min(1.0, (Clock.Time - changedAt) / PopSeconds);
        var drawn = grown < 1f ? Math.Max(shown, shownBefore) : shown;
        shadow ??= Assets.Load<Atlas>("market")?["shadow-round"];
        if (picture is null || drawn == 0 || shadow is null)
            return;
        var corner = new Vector2(-Shelf.Size.X / 2f, Shelf.Size.Y - Shelf.foot);
        var at = 0;
        foreach (var row in rows)
            for (var i = 0; i < row.Count && at < drawn; i++, at++)
            {
                var size = row.Size * (at < Math.Min(shown, shownBefore) ? 1f : shown > shownBefore ? Ease.OutBack.At(grown) : 1f - grown);
                var foot = corner + new Vector2(row.X + i * row.Step, -row.Y);
                list.Quad(shadow.Texture, Rect.Whole, Rect.Around(foot, new Vector2(size * 0.9f, 8f)), Color.White);
                list.Quad(picture.Texture, Rect.Whole, new Rect(foot.X - size / 2f, foot.Y - size / 16f, size, size), color);
            }
    }

    private void Build(int kind, int level)
    {
        look = (kind, level);
        var size = level >= 7 ? 3 : level >= 4 ? 2 : 1;
        Shelf.Sprite = $"shelf-{KindNames[kind]}-{size}";
        rows = Array.ConvertAll(Slots.Value.GetValueOrDefault(Shelf.Sprite, []), row => row.Fuller(level - (size * 3 - 2)));
        places = rows.Sum(static row => row.Count);
    }

    private static Dictionary<string, Row[]> ReadSlots()
    {
        var all = new Dictionary<string, Row[]>();
        if (Assets.Load<TextAsset>("art/market/shelf-slots") is not { } file)
            return all;
        using var json = JsonDocument.Parse(file.Text);
        foreach (var shelf in json.RootElement.EnumerateObject())
            all[shelf.Name] =
            [
                .. shelf.Value.EnumerateArray().Select(row => new Row(
                    row.GetProperty("x").GetSingle(),
                    row.GetProperty("y").GetSingle(),
                    row.GetProperty("step").GetSingle(),
                    row.GetProperty("count").GetInt32(),
                    row.GetProperty("size").GetSingle())),
            ];
        return all;
    }
}
