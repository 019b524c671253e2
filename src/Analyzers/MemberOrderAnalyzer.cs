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
        "SV005", "The member stands too far down",
        "Move this up: constants, fields and events come first, then constructors, properties, and public, protected and private methods",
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
                var furthest = Place.Field;
                foreach (var member in ((TypeDeclarationSyntax)c.Node).Members)
                    if (PlaceOf(member) is { } place)
                        if (place >= furthest)
                            furthest = place;
                        else
                            c.ReportDiagnostic(Diagnostic.Create(Rule, member.GetLocation()));
            },
            SyntaxKind.ClassDeclaration, SyntaxKind.StructDeclaration, SyntaxKind.InterfaceDeclaration,
            SyntaxKind.RecordDeclaration, SyntaxKind.RecordStructDeclaration);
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
