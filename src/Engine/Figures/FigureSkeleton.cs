using System.Numerics;
using System.Text.Json;

namespace Shopvane.Engine;

/// <summary>The joints of one view, parents first, and what is drawn on them, the farthest first.</summary>
internal sealed class FigureSkeleton
{
    public readonly string[] Names;
    public readonly int[] Parents;
    public readonly Vector2[] Offsets;
    public readonly FigureLine[] Lines;

    public FigureSkeleton(JsonElement view)
    {
        var joints = view.GetProperty("joints").EnumerateObject().ToList();
        var ordered = new List<JsonProperty>();
        while (ordered.Count < joints.Count)
        {
            var ready = joints.Where(j => ordered.All(o => o.Name != j.Name)
                && (j.Value[0].ValueKind == JsonValueKind.Null || ordered.Any(o => o.Name == j.Value[0].GetString()))).ToList();
            if (ready.Count == 0)
                throw new FormatException("The joints of a figure hang on each other in a circle");
            ordered.AddRange(ready);
        }
        Names = [.. ordered.Select(j => j.Name)];
        Parents = [.. ordered.Select(j => j.Value[0].ValueKind == JsonValueKind.Null ? -1 : Array.IndexOf(Names, j.Value[0].GetString()))];
        Offsets = [.. ordered.Select(j => new Vector2(j.Value[1].GetSingle(), j.Value[2].GetSingle()))];
        Lines = [.. view.GetProperty("draw").EnumerateArray().Select(line => new FigureLine(
            line[0].GetString()!,
            Joint(line[1].GetString()!),
            line[1].GetString() == "head",
            line.EnumerateArray().Skip(2).Any(f => f.GetString() == "far"),
            line.EnumerateArray().Skip(2).Any(f => f.GetString() == "flip")))];
    }

    public int Joint(string name) => Array.IndexOf(Names, name);
}
