namespace Shopvane;

/// <summary>How a <see cref="PickWindow"/> fits itself to this content.</summary>
public class PickWindowContent : Component
{
    public static readonly Vector2 StandardPadding = new(0f, 70f);

    public bool AllowVerticalResize = true;
    public bool AllowHorizontalResize;
    public Vector2 Padding = StandardPadding;
}
