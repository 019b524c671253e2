namespace Shopvane;

/// <summary>In the corner where people speak: away until they have gone.</summary>
public class LeavesToSpeaker : Component
{
    public override void LateUpdate() => Owner.LocalScale = new Vector3(FTUENotifDialog.IsShown ? 0.001f : 1f);
}
