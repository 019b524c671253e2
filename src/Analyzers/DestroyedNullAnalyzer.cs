using System.Collections.Immutable;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Shopvane.Analyzers;

/// <summary>
/// What is kept in a field may have been destroyed since, and then equals null, but only for == and !=: the tests that the
/// compiler does by itself (?., ??, is null, is { }) still see the dead object. They are errors on fields that hold objects of
/// the engine; x.Alive() gives a real null.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class DestroyedNullAnalyzer : DiagnosticAnalyzer
{
    private const string BaseClass = "Shopvane.Engine.EngineObject";

    private static readonly DiagnosticDescriptor Rule = new(
        "SV001",
        "A destroyed object is not null here",
        "'{0}' may have been destroyed, which this test doesn't see: use == or !=, or {0}.Alive()",
        "Correctness",
        DiagnosticSeverity.Error,
        isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => ImmutableArray.Create(Rule);

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterCompilationStartAction(static start =>
        {
            if (start.Compilation.GetTypeByMetadataName(BaseClass) is not { } engineObject)
                return;
            start.RegisterOperationAction(
                c => Check(c, Tested(c.Operation), engineObject),
                OperationKind.ConditionalAccess, OperationKind.Coalesce, OperationKind.IsPattern);
        });
    }

    /// <summary>What is compared with the compiler's own null.</summary>
    private static IOperation? Tested(IOperation operation) => operation switch
    {
        IConditionalAccessOperation access => access.Operation,
        ICoalesceOperation coalesce => coalesce.Value,
        IIsPatternOperation pattern when TestsNull(pattern.Pattern) => pattern.Value,
        _ => null,
    };

    private static bool TestsNull(IPatternOperation pattern) => pattern switch
    {
        INegatedPatternOperation negated => TestsNull(negated.Pattern),
        IConstantPatternOperation constant => constant.Value.ConstantValue is { HasValue: true, Value: null },
        // "is { }" and "is Type x" both only ask for the reference.
        IRecursivePatternOperation or IDeclarationPatternOperation or ITypePatternOperation => true,
        _ => false,
    };

    private static void Check(OperationAnalysisContext context, IOperation? tested, INamedTypeSymbol engineObject)
    {
        while (tested is IConversionOperation { IsImplicit: true } conversion)
            tested = conversion.Operand;
        if (tested is not IMemberReferenceOperation { Member.IsStatic: false } kept || !Derives(tested.Type, engineObject) || !Keeps(kept.Member))
            return;
        context.ReportDiagnostic(Diagnostic.Create(Rule, tested.Syntax.GetLocation(), kept.Member.Name));
    }

    /// <summary>A field, or a property with a field of its own that the class itself can set again.</summary>
    private static bool Keeps(ISymbol member) =>
        member is IFieldSymbol
        || member is IPropertySymbol { SetMethod: not null } property
        && property.ContainingType.GetMembers().Any(m => m is IFieldSymbol field && SymbolEqualityComparer.Default.Equals(field.AssociatedSymbol, property));

    private static bool Derives(ITypeSymbol? type, INamedTypeSymbol engineObject)
    {
        for (; type is not null; type = type.BaseType)
            if (SymbolEqualityComparer.Default.Equals(type, engineObject))
                return true;
        return false;
    }
}
