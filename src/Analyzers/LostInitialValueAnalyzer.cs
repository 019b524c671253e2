using System.Collections.Immutable;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Shopvane.Analyzers;

/// <summary>
/// Writable statics go back to 0 or null whenever a game begins, even the first one in the process. Nobody would ever see another value that they are
/// declared with, so that is an error; a PerRun has its value again in every game.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class LostInitialValueAnalyzer : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor Rule = new(
        "SV007", "The initial value is lost", "'{0}' is back at 0 or null when a game begins: a PerRun keeps the value that it starts with",
        "Correctness", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => ImmutableArray.Create(Rule);

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterOperationAction(
            static c =>
            {
                var initializer = (ISymbolInitializerOperation)c.Operation;
                var lost = initializer switch
                {
                    IFieldInitializerOperation field => field.InitializedFields.FirstOrDefault(static f => f is { IsStatic: true, IsReadOnly: false, IsConst: false }),
                    IPropertyInitializerOperation property => property.InitializedProperties.FirstOrDefault(static p => p is { IsStatic: true, SetMethod: not null }),
                    _ => (ISymbol?)null,
                };
                if (lost != null && !IsEmpty(initializer.Value))
                    c.ReportDiagnostic(Diagnostic.Create(Rule, initializer.Syntax.GetLocation(), lost.Name));
            },
            OperationKind.FieldInitializer, OperationKind.PropertyInitializer);
    }

    private static bool IsEmpty(IOperation value)
    {
        while (value is IConversionOperation { Operand: var inner })
            value = inner;
        return value is IDefaultValueOperation || value.ConstantValue is { HasValue: true, Value: null or 0 or 0f or 0.0 or 0L or false };
    }
}
