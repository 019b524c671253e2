using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Shopvane.Analyzers;

/// <summary>
/// Folders that must not know each other. The file walls.txt beside the project names them, a line each: "Market | Farm, Social/Chat"
/// keeps Market and either of the others from naming each other's types.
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
            var walls = file.GetText()!.Lines.Select(static line => line.ToString().Split('|')).Where(static sides => sides.Length == 2)
                .SelectMany(static sides => sides[1].Split(',').Select(other => (One: sides[0].Trim() + '/', Other: other.Trim() + '/')))
                .SelectMany(static wall => new[] { wall, (One: wall.Other, Other: wall.One) }).ToArray();
            start.RegisterSemanticModelAction(c =>
            {
                var own = Array.FindAll(walls, wall => IsIn(c.SemanticModel.SyntaxTree, root, wall.One));
                if (own.Length == 0)
                    return;
                foreach (var name in c.SemanticModel.SyntaxTree.GetRoot(c.CancellationToken).DescendantNodes().OfType<SimpleNameSyntax>())
                    if (c.SemanticModel.GetSymbolInfo(name, c.CancellationToken).Symbol is INamedTypeSymbol { DeclaringSyntaxReferences: { Length: > 0 } places }
                        && Array.Find(own, wall => IsIn(places[0].SyntaxTree, root, wall.Other)) is { One: not null } broken)
                        c.ReportDiagnostic(Diagnostic.Create(Rule, name.GetLocation(), broken.One.TrimEnd('/'), broken.Other.TrimEnd('/'), name.Identifier.Text));
            });
        });
    }

    private static bool IsIn(SyntaxTree tree, string root, string folder) =>
        tree.FilePath.StartsWith(root, StringComparison.Ordinal) && tree.FilePath.Substring(root.Length).Replace('\\', '/').StartsWith(folder, StringComparison.Ordinal);
}
