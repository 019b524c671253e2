namespace Shopvane.Engine;

/// <summary>A letter in its line: its start on the base line, in parts of the text size, y upwards from the top of the text.</summary>
public readonly record struct PlacedLetter(Font Font, int Letter, float X, float Y, Color? Color);
