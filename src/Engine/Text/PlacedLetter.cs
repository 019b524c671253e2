namespace Shopvane.Engine;

/// <summary>A letter in its line. Its start on the base line is in units of the text size, y upwards from the top of the text.</summary>
public readonly record struct PlacedLetter(Font Font, int Letter, float X, float Y, Color? Color);
