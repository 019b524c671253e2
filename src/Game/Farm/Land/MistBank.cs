using System.Globalization;

namespace Shopvane;

/// <summary>The mist that stands around the cleared land: puffs in staggered rows that drift a little.</summary>
public class MistBank : Component
{
    private const float Gap = 2.5f, RowGap = 1.15f, Drift = 6f, Seconds = 8f;

    /// <summary>Each is "x z, x z, …" in cells; the mist thickens to the left of the way.</summary>
    public string[] lines = [];

    public int rows = 4;

    private readonly List<(SceneObject Puff, float X, float Phase)> puffs = [];

    public override void Awake()
    {
        foreach (var line in lines)
        {
            var points = line.Split(',').Select(Read).ToList();
            for (var i = 1; i < points.Count; i++)
                AddRows(points[i - 1], points[i]);
        }
    }

    public override void Update()
    {
        var time = (float)(Clock.Time % (Seconds * 1000.0));
        foreach (var (puff, x, phase) in puffs)
            puff.LocalPosition = puff.LocalPosition with { X = x + MathF.Sin((time / Seconds + phase) * MathF.Tau) * Drift };
    }

    private void AddRows(Vector2 from, Vector2 to)
    {
        var way = to - from;
        var length = way.Length();
        way /= length;
        var outwards = new Vector2(-way.Y, way.X);
        for (var row = 0; row < rows; row++)
            for (var at = row % 2 * Gap / 2f; at < length; at += Gap)
                AddPuff(from + way * at + outwards * (row * RowGap), row);
    }

    private void AddPuff(Vector2 cell, int row)
    {
        var number = puffs.Count;
        var size = WQObstructionManager.tileSize;
        var puff = new SceneObject("Mist", Owner) { Layer = Owner.Layer, LocalPosition = new Vector3(cell.X * size, 0f, cell.Y * size) };
        // The rim is low and light; behind it stand the large ones.
        var kind = row == 0 ? 3 : number % 2 + 1;
        puff.LocalScale = new Vector3(row == 0 ? 0.9f : 1.06f) with { Z = 1f };
        puff.Add<Stands>();
        var picture = puff.Add<Prop>();
        (picture.kit, picture.Sprite, picture.foot, picture.mirrored) = ("farm", $"mist-{kind}", 20f, number % 3 == 0);
        if (row < 2)
            AddHaze(cell * size, size);
        puffs.Add((puff, puff.LocalPosition.X, number * 0.37f % 1f));
    }

    /// <summary>The ground below darkens softly.</summary>
    private void AddHaze(Vector2 place, float size)
    {
        var haze = new SceneObject("Haze", Owner)
        {
            Layer = Owner.Layer,
            LocalPosition = new Vector3(place.X, 0f, place.Y),
            LocalEuler = new Vector3(90f, 0f, 0f),
            LocalScale = new Vector3(size * 7f, size * 5f, 1f),
        };
        var glow = haze.Add<Sprite>();
        (glow.AtlasName, glow.SpriteName, glow.color, glow.depth) = ("effects", "glow", Color.Parse("6F6490"), -55);
    }

    private static Vector2 Read(string pair)
    {
        var numbers = pair.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return new Vector2(float.Parse(numbers[0], CultureInfo.InvariantCulture), float.Parse(numbers[1], CultureInfo.InvariantCulture));
    }
}
