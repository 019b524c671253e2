using System.Text.Json;

namespace Shopvane.Engine;

/// <summary>A family of figures that share joints and clips.</summary>
internal sealed class FigureKind
{
    public readonly Dictionary<FigureView, FigureSkeleton> Views = [];
    public readonly Dictionary<string, FigureClip> Clips = [];

    /// <summary>People: three views, and clips that move the joints of each.</summary>
    public FigureKind(JsonElement views, JsonElement clips)
    {
        foreach (var view in Enum.GetValues<FigureView>())
            Views[view] = new FigureSkeleton(views.GetProperty(Name(view)));
        foreach (var clip in clips.EnumerateObject())
        {
            var made = Clips[clip.Name] = new FigureClip(clip.Name, clip.Value);
            foreach (var (view, skeleton) in Views)
                if (clip.Value.GetProperty("views").TryGetProperty(Name(view), out var tracks))
                    made.Views[view] = new FigureTracks(tracks, skeleton);
        }
    }

    /// <summary>Robot and animals: one view from the side.</summary>
    public FigureKind(JsonElement single)
    {
        var skeleton = Views[FigureView.Side] = new FigureSkeleton(single.GetProperty("view"));
        foreach (var clip in single.GetProperty("clips").EnumerateObject())
        {
            var made = Clips[clip.Name] = new FigureClip(clip.Name, clip.Value);
            made.Views[FigureView.Side] = new FigureTracks(clip.Value, skeleton);
        }
    }

    private static string Name(FigureView view) => view.ToString().ToLowerInvariant();
}
