using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Shopvane.Analyzers;

/// <summary>Keeps the members of every class in the same order, so that a reader knows where to look. Nested types may stand anywhere.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class MemberOrderAnalyzer : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor Rule = new(
        "SV005", "The member stands in the wrong place",
        "Move this: constants, fields and events come first, then constructors, properties, and public, protected and private methods",
        "Style", DiagnosticSeverity.Error, isEnabledByDefault: true);

    private enum Place
    {
        Field,
        Constructor,
        Property,
        PublicMethod,
        ProtectedMethod,
        PrivateMethod,
    }

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => ImmutableArray.Create(Rule);

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterSyntaxNodeAction(
            static c =>
            {
                foreach (var member in OutOfOrder(((TypeDeclarationSyntax)c.Node).Members))
                    c.ReportDiagnostic(Diagnostic.Create(Rule, member.GetFirstToken().GetLocation()));
            },
            SyntaxKind.ClassDeclaration, SyntaxKind.StructDeclaration, SyntaxKind.InterfaceDeclaration,
            SyntaxKind.RecordDeclaration, SyntaxKind.RecordStructDeclaration);
    }

    /// <summary>Finds the fewest members that have to move: one helper above all public methods is to blame, and not these methods.</summary>
    private static IEnumerable<MemberDeclarationSyntax> OutOfOrder(SyntaxList<MemberDeclarationSyntax> members)
    {
        var rows = new List<MemberDeclarationSyntax>[Enum.GetValues(typeof(Place)).Length];
        for (var i = 0; i < rows.Length; i++)
            rows[i] = [];
        // Each row is the longest one in order that ends with its kind of member, or a kind before that.
        foreach (var member in members)
            if (PlaceOf(member) is { } place)
            {
                rows[(int)place].Add(member);
                for (var later = (int)place + 1; later < rows.Length; later++)
                    if (rows[later].Count < rows[(int)place].Count)
                        rows[later] = [.. rows[(int)place]];
            }
        return members.Where(member => PlaceOf(member) is not null).Except(rows[rows.Length - 1]);
    }

    private static Place? PlaceOf(MemberDeclarationSyntax member) => member switch
    {
        BaseFieldDeclarationSyntax or EventDeclarationSyntax => Place.Field,
        ConstructorDeclarationSyntax or DestructorDeclarationSyntax => Place.Constructor,
        BasePropertyDeclarationSyntax => Place.Property,
        MethodDeclarationSyntax { ExplicitInterfaceSpecifier: null, Parent: not InterfaceDeclarationSyntax } method => PlaceOf(method.Modifiers),
        BaseMethodDeclarationSyntax => Place.PublicMethod,
        _ => null,
    };

    private static Place PlaceOf(SyntaxTokenList modifiers) =>
        modifiers.Any(SyntaxKind.ProtectedKeyword) ? Place.ProtectedMethod
        : modifiers.Any(SyntaxKind.PublicKeyword) || modifiers.Any(SyntaxKind.InternalKeyword) ? Place.PublicMethod
        : Place.PrivateMethod;
}
