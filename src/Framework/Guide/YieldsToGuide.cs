namespace Shopvane;

/// <summary>
/// On an arrow of its own: hides it while the guide's arrow is out, so that there is one at a time, and while a window may cover what it points at.
/// </summary>
public class YieldsToGuide : Component
{
    public SceneObject picture;

    public override void Update() => picture.Active = !BouncyArrow.IsAttached() && WQUIManager.Instance?.HasOpenWindow != true;
}
