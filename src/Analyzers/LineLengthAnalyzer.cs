/*
 * Reports each line that has more characters than its file's max_line_length allows, and marks
 * only the part beyond the limit.
 */
using System.Collections.Immutable;
using System.Globalization;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Text;

namespace Shopvane.Analyzers;

/// <summary>Checks that no line is longer than max_line_length in .editorconfig, so that lines fit on a screen.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class LineLengthAnalyzer : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor Rule = new(
        "SV004", "The line is too long", "The line has {0} characters, and {1} is the limit: wrap it, or give its parts names",
        "Style", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => ImmutableArray.Create(Rule);

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterSyntaxTreeAction(static c =>
        {
            // The setting is read per tree, since .editorconfig can differ between files. Without
            // it, or with a value that isn't plain digits, such as "off" or "-1", the file is not
            // checked.
            if (!c.Options.AnalyzerConfigOptionsProvider.GetOptions(c.Tree).TryGetValue("max_line_length", out var setting)
                || !int.TryParse(setting, NumberStyles.None, CultureInfo.InvariantCulture, out var limit))
                return;
            foreach (var line in c.Tree.GetText(c.CancellationToken).Lines)
                if (line.Span.Length > limit)
                {
                    // With a limit of 150, a line of 153 characters has its last three marked.
                    var excess = Location.Create(c.Tree, TextSpan.FromBounds(line.Start + limit, line.End));
                    c.ReportDiagnostic(Diagnostic.Create(Rule, excess, line.Span.Length, limit));
                }
        });
    }
}
