using System.Globalization;
using System.Numerics;

namespace Shopvane.Engine;

/// <summary>Paths, ponds and shores: bands along lines on the ground, or inside them. Each band covers the one before it, on all lines.</summary>
public class GroundShape : Renderer
{
    private const int CurveSteps = 6;

    /// <summary>Edges fade over this share of a unit, so that they don't look jagged.</summary>
    private const float Soft = 0.04f;

    public string kit = "farm";

    /// <summary>Each is "x z, x z, …".</summary>
    public string[] lines = [];

    /// <summary>The length in the world of one unit of the lines.</summary>
    public float unit = 1f;

    /// <summary>The lines end where they begin.</summary>
    public bool closed;

    public bool curved;

    /// <summary>The size of a repeating picture, in the unit of the lines.</summary>
    public float tile = 4f;

    public List<GroundBand> bands = [];

    private (Mesh Mesh, Texture Texture, KeptQuads Kept)[]? layers;

    protected internal override void Draw(DrawList list)
    {
        layers ??= [.. bands.Select(Build)];
        for (var i = 0; i < layers.Length; i++)
        {
            if (bands[i].color.A <= 0f)
                continue;
            var (mesh, texture, kept) = layers[i];
            var state = list.StateFor(bands[i].color * color);
            var flows = bands[i].flow != Vector2.Zero;
            if (!flows && kept.TryRepeat(list, state))
                continue;
            var first = list.BeginRun();
            var shift = bands[i].flow * (float)(Clock.Time % 1000.0);
            list.Mesh(mesh, texture, new Rect(shift.X, shift.Y, 1f, 1f), state.Color);
            if (!flows)
                kept.Keep(list, first, state);
        }
    }

    private (Mesh, Texture, KeptQuads) Build(GroundBand band)
    {
        var mesh = new Mesh();
        foreach (var line in lines)
        {
            var points = Read(line);
            if (curved)
                points = Shapes.Smooth(points, CurveSteps, closed);
            if (band.width > 0f)
                Shapes.AddStroke(mesh, points, band.width * unit, closed, tile * unit, Soft * unit);
            else
            {
                Shapes.AddArea(mesh, points, tile * unit);
                Shapes.AddStroke(mesh, points, 0f, closed, tile * unit, 2f * Soft * unit);
            }
        }
        return (mesh, Assets.Load<Atlas>(kit)?[band.sprite]?.Texture ?? Texture.White, new KeptQuads());
    }

    private List<Vector2> Read(string line)
    {
        var points = new List<Vector2>();
        foreach (var pair in line.Split(',', StringSplitOptions.RemoveEmptyEntries))
        {
            var numbers = pair.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            points.Add(new Vector2(float.Parse(numbers[0], CultureInfo.InvariantCulture), float.Parse(numbers[1], CultureInfo.InvariantCulture)) * unit);
        }
        return points;
    }
}
