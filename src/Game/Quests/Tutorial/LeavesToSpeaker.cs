namespace Shopvane;

/// <summary>For buttons where people speak: they hide meanwhile, unless the arrow points at one of them.</summary>
public class LeavesToSpeaker : Component
{
    private const float Hidden = 0.001f, Speed = 6f;

    public override void LateUpdate()
    {
        var goal = FTUENotifDialog.IsShown && !FTUENotifDialog.IsAbout(Owner) ? Hidden : 1f;
        var size = Owner.LocalScale.X;
        Owner.LocalScale = new Vector3(size + Math.Clamp(goal - size, -Speed * Clock.UnscaledDelta, Speed * Clock.UnscaledDelta));
    }
}
