namespace Shopvane;

/// <summary>Parts of a line that stand behind each other, however long a name is.</summary>
internal static class InLine
{
    private const float Gap = 10f;

    /// <summary>Where a label's words end.</summary>
    public static float End(this Label label) => label.Owner.LocalPosition.X + label.PrintedSize.X;

    public static void PutAt(this SceneObject part, float x) => part.LocalPosition = part.LocalPosition with { X = x };

    public static void PutBehind(this SceneObject part, Label label, float gap = Gap) => part.PutAt(label.End() + gap);
}
