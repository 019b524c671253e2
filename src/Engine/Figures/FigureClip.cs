using System.Text.Json;

namespace Shopvane.Engine;

/// <summary>A movement of figures: its length, its speed over the floor, the faces that it shows and what it puts into the hand.</summary>
internal sealed class FigureClip(string name, JsonElement data)
{
    public readonly string Name = name;
    public readonly float Length = data.GetProperty("length").GetSingle();
    public readonly bool Loops = data.TryGetProperty("loop", out var loop) && loop.GetBoolean();

    /// <summary>Units a second over the floor at which the feet do not slide; 0 for clips on the spot.</summary>
    public readonly float Speed = FigureRig.Number(data, "speed", 0f);

    public readonly string[] Faces = data.TryGetProperty("face", out var faces) ? [.. faces.EnumerateArray().Select(f => f.GetString()!)] : [];
    public readonly string? Item = data.TryGetProperty("item", out var item) ? item.GetString() : null;

    /// <summary>The item in the near hand moves to the far one.</summary>
    public readonly bool Swaps = data.TryGetProperty("swap", out var swap) && swap.GetBoolean();

    public readonly Dictionary<FigureView, FigureTracks> Views = [];
}
