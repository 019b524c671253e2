using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Shopvane.Analyzers;

/// <summary>
/// An object in a field may have been destroyed since. It equals null then, but only for == and !=: tests that the compiler does by itself (?., ??,
/// is null, is { }) still see the dead object. They are errors on fields that hold engine objects or interfaces of such; x.Alive() gives a real null.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class DestroyedNullAnalyzer : DiagnosticAnalyzer
{
    private const string BaseClass = "Shopvane.Engine.EngineObject";

    private static readonly DiagnosticDescriptor Rule = new(
        "SV001",
        "A destroyed object is not null here",
        "'{0}' may have been destroyed, which this test doesn't see: ask {0}.Alive(), or == null for a class of the engine",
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
            var interfaces = new Lazy<HashSet<ISymbol>>(() => InterfacesOf(start.Compilation, engineObject));
            start.RegisterOperationAction(
                c => Check(c, Tested(c.Operation), type => Derives(type, engineObject) || interfaces.Value.Contains(type)),
                OperationKind.ConditionalAccess, OperationKind.Coalesce, OperationKind.IsPattern);
            // Through an interface even == only compares references.
            start.RegisterOperationAction(
                c => Check(c, ComparedWithNull((IBinaryOperation)c.Operation), interfaces.Value.Contains),
                OperationKind.Binary);
        });
    }

    /// <summary>The value that the compiler itself compares with null.</summary>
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

    private static IOperation? ComparedWithNull(IBinaryOperation operation) =>
        operation.OperatorKind is not (BinaryOperatorKind.Equals or BinaryOperatorKind.NotEquals) ? null
        : operation.RightOperand.ConstantValue is { HasValue: true, Value: null } ? operation.LeftOperand
        : operation.LeftOperand.ConstantValue is { HasValue: true, Value: null } ? operation.RightOperand
        : null;

    private static void Check(OperationAnalysisContext context, IOperation? tested, Func<ITypeSymbol, bool> canBeDestroyed)
    {
        while (tested is IConversionOperation { IsImplicit: true } conversion)
            tested = conversion.Operand;
        if (tested is not IMemberReferenceOperation { Member.IsStatic: false, Type: { } type } kept || !Keeps(kept.Member) || !canBeDestroyed(type))
            return;
        context.ReportDiagnostic(Diagnostic.Create(Rule, tested.Syntax.GetLocation(), kept.Member.Name));
    }

    /// <summary>A field, or a property with a field of its own that the class itself can set again.</summary>
    private static bool Keeps(ISymbol member) =>
        member is IFieldSymbol
        || member is IPropertySymbol { SetMethod: not null } property
        && property.ContainingType.GetMembers().Any(m => m is IFieldSymbol field && SymbolEqualityComparer.Default.Equals(field.AssociatedSymbol, property));

    /// <summary>The interfaces of this assembly that engine objects implement.</summary>
    private static HashSet<ISymbol> InterfacesOf(Compilation compilation, INamedTypeSymbol engineObject)
    {
        var found = new HashSet<ISymbol>(SymbolEqualityComparer.Default);
        foreach (var type in TypesIn(compilation.Assembly.GlobalNamespace))
            if (Derives(type, engineObject))
                foreach (var implemented in type.AllInterfaces)
                    if (SymbolEqualityComparer.Default.Equals(implemented.ContainingAssembly, compilation.Assembly))
                        found.Add(implemented);
        return found;
    }

    private static IEnumerable<INamedTypeSymbol> TypesIn(INamespaceOrTypeSymbol holder) =>
        holder.GetMembers().SelectMany(static member => member switch
        {
            INamedTypeSymbol type => TypesIn(type).Prepend(type),
            INamespaceSymbol space => TypesIn(space),
            _ => Enumerable.Empty<INamedTypeSymbol>(),
        });

    private static bool Derives(ITypeSymbol? type, INamedTypeSymbol engineObject)
    {
        for (; type is not null; type = type.BaseType)
            if (SymbolEqualityComparer.Default.Equals(type, engineObject))
                return true;
        return false;
    }
}
