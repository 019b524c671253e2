/*
 * Runs MemberOrderAnalyzer over a class written on one line and compares the names of the reported
 * members, in order, with the expected ones.
 */
using System.Collections.Immutable;
using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using Shopvane.Analyzers;

namespace Shopvane.Tests;

/// <summary>Tests the build's own rule about the order inside classes.</summary>
public sealed class MemberOrderTests
{
    /// <summary>
    /// In the last case D belongs before E, and F before G. Moving those two is enough, so E, G and
    /// H are not reported.
    /// </summary>
    [Theory]
    [InlineData("event Action A; int b; class C; Ear() { } int D => 1; public void E() { } protected void F() { } void G() { }", "")]
    [InlineData("void Helper() { } Ear() { } int D => 1; public void E() { } void G() { }", "Helper")]
    [InlineData("int a; public void E() { } void G() { } void H() { } int D => 1; public void F() { }", "D F")]
    public async Task OnlyMembersThatHaveToMoveAreErrors(string members, string expected)
    {
        var text = $"class Ear {{ {members} }}";
        var compilation = CSharpCompilation.Create("Snippet", [CSharpSyntaxTree.ParseText(text)]);

        var found = await compilation.WithAnalyzers(ImmutableArray.Create<DiagnosticAnalyzer>(new MemberOrderAnalyzer())).GetAnalyzerDiagnosticsAsync();

        // The name is the first word before "(" or "=" from the error's start on: "int D => 1"
        // gives D.
        Assert.Equal(expected, string.Join(' ', found.Select(error => Regex.Match(text[error.Location.SourceSpan.Start..], @"(\w+) ?[(=]").Groups[1])));
    }
}
