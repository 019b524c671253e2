namespace Shopvane.Engine;

/// <summary>How letters are drawn. Widths are parts of the text size.</summary>
public readonly record struct TextStyle(Color Color, Color Outline, float OutlineWidth);
