namespace Shopvane;

/// <summary>Makes a dialog or a HUD smaller while the window is too narrow for it.</summary>
public class FitsWindow : Component
{
    /// <summary>Room for the close button, which sticks out.</summary>
    private const float Margin = 16f;

    /// <summary>The width of the content, in UI units.</summary>
    public float width;

    /// <summary>For a HUD: whether it has the size that the player has chosen, as far as the window has room for that.</summary>
    public bool isAsLiked;

    public override void Start() => Fit();

    public override void Update() => Fit();

    public void Fit()
    {
        var scale = MathF.Min(isAsLiked ? HudLook.Size : 1f, Screen.UnitWidth / (width + 2f * Margin));
        Owner.LocalScale = new Vector3(scale, scale, 1f);
    }
}
