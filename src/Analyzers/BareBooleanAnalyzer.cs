using System.Collections.Immutable;
using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Shopvane.Analyzers;

/// <summary>
/// Asks for the parameter's name before a true or false that the method's name doesn't explain: Pause(true) is clear, but what does CloseAllDialogs(true) do?
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class BareBooleanAnalyzer : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor Rule = new(
        "SV006", "A true or false needs its name", "{0} doesn't say what {1} means: write {2}: {1}",
        "Style", DiagnosticSeverity.Error, isEnabledByDefault: true);

    /// <summary>Parameters whose names would add nothing: those that switch what the method names, those that are its value, and one that everybody knows.</summary>
    private static readonly Regex Plain = new(
        "^(on|isOn|enabled?|active|isActive|vis|visible|isVisible|shown?|isShown|flag|value|wanted|standard|fallback|default.*|continueOnCapturedContext)$");

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => ImmutableArray.Create(Rule);

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterOperationAction(
            static c =>
            {
                if (c.Operation is IArgumentOperation { Syntax: ArgumentSyntax { NameColon: null } argument, Parameter: { } parameter }
                    && (argument.Expression.IsKind(SyntaxKind.TrueLiteralExpression) || argument.Expression.IsKind(SyntaxKind.FalseLiteralExpression))
                    && parameter.OriginalDefinition.Type.SpecialType == SpecialType.System_Boolean
                    && !Explains(parameter.ContainingSymbol.Name, parameter.Name))
                {
                    var method = parameter.ContainingSymbol;
                    var name = method.Name == WellKnownMemberNames.InstanceConstructorName ? method.ContainingType.Name : method.Name;
                    c.ReportDiagnostic(Diagnostic.Create(Rule, argument.GetLocation(), name, argument, parameter.Name));
                }
            },
            OperationKind.Argument);
    }

    /// <summary>Whether the method's name has the stem of the parameter's last word, as in Pause(paused) and SetCanConfirm(canConfirm).</summary>
    private static bool Explains(string method, string parameter)
    {
        var lastWord = Regex.Match(parameter, "[A-Za-z][a-z]*$").Value;
        return Plain.IsMatch(parameter) || method.IndexOf(lastWord.Substring(0, Math.Min(lastWord.Length, 4)), StringComparison.OrdinalIgnoreCase) >= 0;
    }
}
