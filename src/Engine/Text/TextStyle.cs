namespace Shopvane.Engine;

/// <summary>How letters are drawn. The width of the outline is in units of the text size.</summary>
public readonly record struct TextStyle(Color Color, Color Outline, float OutlineWidth);
