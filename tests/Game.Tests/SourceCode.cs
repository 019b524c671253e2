namespace Shopvane.Tests;

/// <summary>The game's own source files, for rules that the compiler can't check.</summary>
internal static class SourceCode
{
    /// <param name="projects">Folders of "src"; all of it if none is named.</param>
    public static IEnumerable<string> Files(params string[] projects)
    {
        // tests/Game.Tests/bin/<configuration>/<framework>
        var source = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../../../src"));
        return (projects is [] ? [""] : projects)
            .SelectMany(project => Directory.EnumerateFiles(Path.Combine(source, project), "*.cs", SearchOption.AllDirectories));
    }
}
