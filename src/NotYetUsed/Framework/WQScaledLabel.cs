namespace Shopvane;

/// <summary>Scales a text to the same width whatever it says, within limits.</summary>
public class WQScaledLabel : Component
{
    public Label? Label;
    public float MinScale = 8f, MaxScale = 18f, MaxWidth = 100f;

    public override void LateUpdate()
    {
        if (Label == null || Label.PrintedSize.X <= 0f)
            return;
        var scale = Math.Clamp(MaxWidth * Label.Owner.LocalScale.X / Label.PrintedSize.X, MinScale, MaxScale);
        Label.Owner.LocalScale = new Vector3(scale, scale, 1f);
    }
}
