namespace Shopvane;

/// <summary>For something in the corner where people speak: it hides while they do, unless they speak of it.</summary>
public class LeavesToSpeaker : Component
{
    public override void LateUpdate() => Owner.LocalScale = new Vector3(FTUENotifDialog.IsShown && !FTUENotifDialog.IsAbout(Owner) ? 0.001f : 1f);
}
