namespace Shopvane;

/// <summary>One face to choose.</summary>
public class FaceCard : Component
{
    public Sprite face;
    public SceneObject selected;

    private int id;

    public void Setup(UserIcon icon)
    {
        id = icon.id;
        IconManager.ShowOwnHead(id, face);
        IconManager.UpdatePlayerHead += Mark;
        Mark();
    }

    public override void OnDestroy() => IconManager.UpdatePlayerHead -= Mark;

    [Callable]
    public void OnChoose() => IconManager.OwnHeadId = id;

    private void Mark() => selected.Active = IconManager.OwnHeadId == id;
}
