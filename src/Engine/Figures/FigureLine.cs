namespace Shopvane.Engine;

/// <summary>One picture of a figure; braces in its name stand for fields of the outfit.</summary>
internal readonly record struct FigureLine(string Picture, int Joint, bool IsFar, bool IsFlipped);
