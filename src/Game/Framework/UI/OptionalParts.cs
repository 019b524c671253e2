/*
 * Extends nullable parts with setters that do nothing on null, so callers need no check; null text
 * becomes empty.
 */
namespace Shopvane;

/// <summary>For parts that a template may lack.</summary>
public static class OptionalParts
{
    public static void Show(this SceneObject? part, bool isShown)
    {
        if (part != null)
            part.Active = isShown;
    }

    public static void Write(this Label? label, string? text)
    {
        if (label != null)
            label.Text = text ?? "";
    }
}
