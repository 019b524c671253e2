namespace Shopvane;

/// <summary>Stands higher where the window is too narrow, or the signs too large, for it to stand beside the others.</summary>
public sealed class StepsUp : Component
{
    /// <summary>So wide the HUD must be, in its own units.</summary>
    public float least = 980f;

    public float by = 84f;

    public override void OnEnable() => Place();

    public override void Update() => Place();

    private void Place()
    {
        var scale = GetInParents<FitsWindow>() is { } hud ? hud.Owner.LocalScale.X : 1f;
        Owner.LocalPosition = Owner.LocalPosition with { Y = Screen.UnitWidth / scale < least ? by : 0f };
    }
}
