using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Text;

namespace Shopvane.Analyzers;

/// <summary>
/// Keeps folders apart that must not know each other. The file walls.txt beside the project names them, one wall a line: "Market | Farm, Social/Chat"
/// keeps Market and either of the others from naming each other's types; "Farm > Trade" only keeps Farm from naming those of Trade.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class WallAnalyzer : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor Rule = new(
        "SV002", "There is a wall between these folders", "{0} does not know {1}: it can't name {2}; raise an event, or meet in what both know",
        "Design", DiagnosticSeverity.Error, isEnabledByDefault: true);

    private static readonly DiagnosticDescriptor Lost = new(
        "SV003", "walls.txt and the folders differ", "{0}",
        "Design", DiagnosticSeverity.Error, isEnabledByDefault: true, customTags: WellKnownDiagnosticTags.CompilationEnd);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => ImmutableArray.Create(Rule, Lost);

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterCompilationStartAction(static start =>
        {
            if (start.Options.AdditionalFiles.FirstOrDefault(static file => Path.GetFileName(file.Path) == "walls.txt") is not { } file)
                return;
            var root = Path.GetDirectoryName(file.Path) + Path.DirectorySeparatorChar;
            var lines = file.GetText()!.Lines;
            var walls = lines.SelectMany(static line => Read(line, '|')).SelectMany(static wall => new[] { wall, (One: wall.Other, Other: wall.One) })
                .Concat(lines.SelectMany(static line => Read(line, '>'))).ToArray();
            var types = new HashSet<string>(start.Compilation.Assembly.TypeNames) { "var" };
            start.RegisterSemanticModelAction(c =>
            {
                var own = Array.FindAll(walls, wall => IsIn(c.SemanticModel.SyntaxTree, root, wall.One));
                if (own.Length == 0)
                    return;
                foreach (var name in c.SemanticModel.SyntaxTree.GetRoot(c.CancellationToken).DescendantNodes().OfType<SimpleNameSyntax>())
                {
                    // To find out what a name means takes long, and most of them can't mean a type of this project. "var" can mean any.
                    if (!types.Contains(name.Identifier.ValueText))
                        continue;
                    var meant = c.SemanticModel.GetSymbolInfo(name, c.CancellationToken).Symbol;
                    if (meant is INamedTypeSymbol { DeclaringSyntaxReferences: { Length: > 0 } places }
                        && Array.Find(own, wall => IsIn(places[0].SyntaxTree, root, wall.Other)) is { One: not null } broken)
                        c.ReportDiagnostic(Diagnostic.Create(
                            Rule, name.GetLocation(), broken.One.TrimEnd('/'), broken.Other.TrimEnd('/'), name.Identifier.Text));
                }
            });
            start.RegisterCompilationEndAction(c =>
            {
                var folders = c.Compilation.SyntaxTrees.Select(tree => Inside(tree, root))
                    .Where(static path => path.Contains('/') && !path.StartsWith("obj/", StringComparison.Ordinal)).ToArray();
                foreach (var line in lines)
                    foreach (var name in Read(line, '|').Concat(Read(line, '>')).SelectMany(static wall => new[] { wall.One, wall.Other }).Distinct())
                        if (!Array.Exists(folders, path => path.StartsWith(name, StringComparison.Ordinal)))
                            Report(line, $"There is no folder {name.TrimEnd('/')}");
                foreach (var folder in folders.Select(static path => path.Substring(0, path.IndexOf('/') + 1)).Distinct())
                    if (!Array.Exists(walls, wall => LiesIn(wall.One, folder) || LiesIn(wall.Other, folder)))
                        Report(lines[lines.Count - 1], $"The folder {folder.TrimEnd('/')} needs a line: whom must it not know?");

                static bool LiesIn(string place, string folder) => place.StartsWith(folder, StringComparison.Ordinal);

                void Report(TextLine line, string what) =>
                    c.ReportDiagnostic(Diagnostic.Create(Lost, Location.Create(file.Path, line.Span, lines.GetLinePositionSpan(line.Span)), what));
            });
        });
    }

    private static IEnumerable<(string One, string Other)> Read(TextLine line, char mark) =>
        line.ToString().Split(mark) is { Length: 2 } sides ? sides[1].Split(',').Select(other => (sides[0].Trim() + '/', other.Trim() + '/')) : [];

    private static bool IsIn(SyntaxTree tree, string root, string folder) => Inside(tree, root).StartsWith(folder, StringComparison.Ordinal);

    /// <summary>The file's path relative to the project; empty for a file outside of it.</summary>
    private static string Inside(SyntaxTree tree, string root) =>
        tree.FilePath.StartsWith(root, StringComparison.Ordinal) ? tree.FilePath.Substring(root.Length).Replace('\\', '/') : "";
}
