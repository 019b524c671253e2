using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Shopvane.Analyzers;

/// <summary>
/// Folders that must not know each other. The file walls.txt beside the project names them, a line each: "Market | Farm" keeps
/// either from naming the other's types.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class WallAnalyzer : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor Rule = new(
        "SV002", "There is a wall between these folders", "{0} does not know {1}: it can't name {2}; raise an event, or meet in what both know",
        "Design", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => ImmutableArray.Create(Rule);

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterCompilationStartAction(static start =>
        {
            if (start.Options.AdditionalFiles.FirstOrDefault(static file => Path.GetFileName(file.Path) == "walls.txt") is not { } file)
                return;
            var root = Path.GetDirectoryName(file.Path) + Path.DirectorySeparatorChar;
            var walls = file.GetText()!.Lines.Select(static line => line.ToString().Split('|')).Where(static pair => pair.Length == 2)
                .SelectMany(static pair => new[] { (pair[0].Trim(), pair[1].Trim()), (pair[1].Trim(), pair[0].Trim()) }).ToLookup(static pair => pair.Item1, static pair => pair.Item2);
            start.RegisterSemanticModelAction(c =>
            {
                var own = FolderOf(c.SemanticModel.SyntaxTree, root);
                if (!walls.Contains(own))
                    return;
                foreach (var name in c.SemanticModel.SyntaxTree.GetRoot(c.CancellationToken).DescendantNodes().OfType<SimpleNameSyntax>())
                    if (c.SemanticModel.GetSymbolInfo(name, c.CancellationToken).Symbol is INamedTypeSymbol { DeclaringSyntaxReferences: { Length: > 0 } places }
                        && FolderOf(places[0].SyntaxTree, root) is var other && walls[own].Contains(other))
                        c.ReportDiagnostic(Diagnostic.Create(Rule, name.GetLocation(), own, other, name.Identifier.Text));
            });
        });
    }

    private static string FolderOf(SyntaxTree tree, string root) =>
        tree.FilePath.StartsWith(root, StringComparison.Ordinal) ? tree.FilePath.Substring(root.Length).Split('/', '\\')[0] : "";
}
