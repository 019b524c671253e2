using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Text;
using Shopvane.Analyzers;

namespace Shopvane.Tests;

/// <summary>Tests the build's own rule about folders that must not name each other. Here the trade names the farm.</summary>
public sealed class WallTests
{
    [Theory]
    [InlineData("Farm > Trade, Sea", "")]
    [InlineData("Trade > Farm, Sea", "SV002")]
    [InlineData("Farm | Trade, Sea", "SV002")]
    [InlineData("Farm > Trade, Sea, Lake", "SV003")]
    [InlineData("Farm > Trade", "SV003")]
    public async Task ForbiddenReferencesAndUnlistedOrUnknownFoldersAreErrors(string walls, string expected)
    {
        var compilation = CSharpCompilation.Create(
            "Game",
            [Parse("Farm", "class Field;"), Parse("Trade", "class Stall { Field field; }"), Parse("Sea", "class Ship;")],
            [MetadataReference.CreateFromFile(typeof(object).Assembly.Location)],
            new(OutputKind.DynamicallyLinkedLibrary));
        var options = new AnalyzerOptions([new Walls(walls)]);

        var found = await compilation.WithAnalyzers(ImmutableArray.Create<DiagnosticAnalyzer>(new WallAnalyzer()), options).GetAnalyzerDiagnosticsAsync();

        Assert.Equal(expected, string.Join(' ', found.Select(static d => d.Id)));

        static SyntaxTree Parse(string folder, string text) => CSharpSyntaxTree.ParseText(text, path: Path.Combine("game", folder, "File.cs"));
    }

    private sealed class Walls(string text) : AdditionalText
    {
        public override string Path => System.IO.Path.Combine("game", "walls.txt");

        public override SourceText GetText(CancellationToken cancellationToken = default) => SourceText.From(text);
    }
}
