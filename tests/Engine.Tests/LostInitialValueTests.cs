/*
 * Runs LostInitialValueAnalyzer over a one-member class compiled in memory and looks for SV007.
 * The cases show the rule's limits: the member must be static, writable after its initializer, and
 * begin with something other than its type's default.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using Shopvane.Analyzers;

namespace Shopvane.Tests;

/// <summary>Tests the build's own rule about values that the beginning of a game clears.</summary>
public sealed class LostInitialValueTests
{
    /// <summary>
    /// The number is an int literal in a float field, so 1 counts as a value and 0 as the default.
    /// A property without a setter is as fixed as a readonly field.
    /// </summary>
    [Theory]
    [InlineData("static string tune = \"farm\";", true)]
    [InlineData("static string Tune { get; set; } = \"farm\";", true)]
    [InlineData("static float volume = 1;", true)]
    [InlineData("static float volume = 0;", false)]
    [InlineData("static string Tune { get; set; } = null!;", false)]
    [InlineData("static string Tune { get; } = \"farm\";", false)]
    [InlineData("static readonly float volume = 1;", false)]
    [InlineData("const float Volume = 1;", false)]
    [InlineData("float volume = 1;", false)]
    public async Task OnlyWritableStaticsWithAValueAreErrors(string member, bool isError)
    {
        var references = new[] { MetadataReference.CreateFromFile(typeof(object).Assembly.Location) };
        var snippet = CSharpSyntaxTree.ParseText($"class Player {{ {member} }}");
        var compilation = CSharpCompilation.Create("Snippet", [snippet], references, new(OutputKind.DynamicallyLinkedLibrary));
        // A snippet that does not compile could pass as "no error found", so it has to be valid
        // first.
        Assert.Empty(compilation.GetDiagnostics().Where(static d => d.Severity == DiagnosticSeverity.Error));

        var found = await compilation.WithAnalyzers(ImmutableArray.Create<DiagnosticAnalyzer>(new LostInitialValueAnalyzer())).GetAnalyzerDiagnosticsAsync();

        Assert.Equal(isError, found.Any(static d => d.Id == "SV007"));
    }
}
