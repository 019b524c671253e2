namespace Shopvane;

/// <summary>In the corner where people speak: away until they have gone, unless they speak of it.</summary>
public class LeavesToSpeaker : Component
{
    public override void LateUpdate() => Owner.LocalScale = new Vector3(FTUENotifDialog.IsShown && !FTUENotifDialog.IsAbout(Owner) ? 0.001f : 1f);
}
