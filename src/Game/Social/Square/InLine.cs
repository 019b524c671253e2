namespace Shopvane;

/// <summary>Places the parts of a line one after another, however long a name is.</summary>
internal static class InLine
{
    private const float Gap = 10f;

    /// <summary>Where the text of a label ends.</summary>
    public static float End(this Label label) => label.Owner.LocalPosition.X + label.PrintedSize.X;

    public static void PutAt(this SceneObject part, float x) => part.LocalPosition = part.LocalPosition with { X = x };

    public static void PutAfter(this SceneObject part, Label label, float gap = Gap) => part.PutAt(label.End() + gap);
}
