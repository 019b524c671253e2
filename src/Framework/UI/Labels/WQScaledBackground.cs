namespace Shopvane;

/// <summary>A picture that is as large as the labels on it, with some room around them.</summary>
public class WQScaledBackground : Component
{
    public Label[] Labels = [];

    /// <summary>The room on each side.</summary>
    public Vector2 Padding = new(10f, 10f);

    public Vector2 MinSize = new(10f, 10f);

    /// <summary>Whether the height follows the labels, too; if not, only the width does.</summary>
    public bool ScaleHeight;

    /// <summary>An object that stays in the middle of the picture.</summary>
    public SceneObject? CenterGroup;

    private Vector2 oldSize;

    public override void LateUpdate()
    {
        if (Labels.Length == 0)
            return;
        var text = Vector2.Zero;
        foreach (var label in Labels)
            if (label.Text.Length > 0)
                text = new Vector2(MathF.Max(text.X, label.PrintedSize.X), text.Y + label.PrintedSize.Y);
        var size = Vector2.Max(MinSize, text + 2f * Padding);
        if (!ScaleHeight)
            size.Y = Owner.LocalScale.Y;
        if (size == oldSize)
            return;
        oldSize = size;
        Owner.LocalScale = new Vector3(size, 1f);
        if (CenterGroup == null || Get<Widget>() is not { } picture)
            return;
        var half = 0.5f * size.X - Owner.LocalPosition.X;
        if (picture.pivot is Pivot.TopLeft or Pivot.Left or Pivot.BottomLeft)
            CenterGroup.LocalPosition = CenterGroup.LocalPosition with { X = -half };
        else if (picture.pivot is Pivot.TopRight or Pivot.Right or Pivot.BottomRight)
            CenterGroup.LocalPosition = CenterGroup.LocalPosition with { X = half };
    }
}
