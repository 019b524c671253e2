using Shopvane.Engine;

namespace Shopvane.ContentBuilder;

/// <summary>Reads every template, scene and clip with the game's own reader and reports the mistakes in them.</summary>
internal static class TemplateCheck
{
    public static void Run(string source, string output, HashSet<string> texts, Problems problems)
    {
        App.Begin();
        Assets.Open(output);
        Assets.Bundles.AddRange(Extras.FilesIn(output).Select(static file => AssetBundle.Load(file, isForScenes: false)!));
        Label.Localise = key => texts.Contains(key) ? key : "";
        foreach (var error in Assets.CheckAll())
            problems.Add(Path.Combine(source, error.File), error.Line, error.Code, error.Text);
    }
}
