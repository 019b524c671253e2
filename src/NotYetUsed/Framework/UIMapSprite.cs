namespace Shopvane;

/// <summary>Shows an object of the world, such as a building, as a picture in a window: it looks the same but does nothing.</summary>
public class UIMapSprite : Component
{
    public SceneObject? mapObject;

    public override void Awake()
    {
        if (mapObject != null)
            Show(mapObject);
        Destroy(this);
    }

    private void Show(SceneObject template)
    {
        var copy = Instantiate(template);
        var (scale, rotation) = (copy.LocalScale, copy.LocalRotation);
        copy.SetParent(Owner);
        (copy.LocalScale, copy.LocalRotation, copy.LocalPosition) = (scale, rotation, Vector3.Zero);
        WQComponentUtil.DisableAllComponents(copy);
        if (copy.Get<Renderer>() is { } picture)
            picture.Enabled = true;
        UIHelper.MoveToLayer(copy, Owner.Layer);
    }
}
