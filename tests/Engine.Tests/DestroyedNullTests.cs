using System.Collections.Immutable;
using System.Globalization;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using Shopvane.Analyzers;

namespace Shopvane.Tests;

/// <summary>Tests the build's own rule about null tests on objects that may have been destroyed.</summary>
public sealed class DestroyedNullTests
{
    private const string Frame = """
        using Shopvane.Engine;
        interface IListen {{ void Hear(); }}
        class Ear : Component, IListen {{ public void Hear() {{ }} }}
        class Holder : Component
        {{
            Ear kept; IListen listener; string text; Ear Shown {{ get; set; }}
            object Try(Ear given) => {0};
        }}
        """;

    [Theory]
    [InlineData("kept?.Owner", true)]
    [InlineData("kept is null", true)]
    [InlineData("kept is { Enabled: true }", true)]
    [InlineData("kept ?? given", true)]
    [InlineData("Shown is not null", true)]
    [InlineData("listener == null", true)]
    [InlineData("kept == null", false)]
    [InlineData("kept.Alive()?.Owner", false)]
    [InlineData("listener.Alive() is null", false)]
    [InlineData("given?.Owner", false)]
    [InlineData("Get<Ear>() is { } found", false)]
    [InlineData("text ?? \"\"", false)]
    public async Task OnlyNullChecksThatMissDestroyedObjectsAreErrors(string expression, bool isError)
    {
        var references = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator)
            .Append(typeof(Component).Assembly.Location).Distinct().Select(file => MetadataReference.CreateFromFile(file));
        var snippet = CSharpSyntaxTree.ParseText(string.Format(CultureInfo.InvariantCulture, Frame, expression));
        var compilation = CSharpCompilation.Create("Snippet", [snippet], references, new(OutputKind.DynamicallyLinkedLibrary));
        Assert.Empty(compilation.GetDiagnostics().Where(d => d.Severity == DiagnosticSeverity.Error));

        var found = await compilation.WithAnalyzers(ImmutableArray.Create<DiagnosticAnalyzer>(new DestroyedNullAnalyzer())).GetAnalyzerDiagnosticsAsync();

        Assert.Equal(isError, found.Any(d => d.Id == "SV001"));
    }
}
