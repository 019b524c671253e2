namespace Shopvane;

/// <summary>Shows a piece of the interface over its object in the world, as long as that exists.</summary>
public class WQAttachUI : Component
{
    public SceneObject? UITemplate;
    public float UIOffset;
    public float MaxScale = 3f;

    /// <summary>What the element follows; this object if empty.</summary>
    public SceneObject? Target;

    private SceneObject? _ui;

    public override void Start() => _ui = CreateUI();

    public override void OnDestroy()
    {
        if (_ui != null)
            Destroy(_ui);
    }

    public SceneObject? CreateUI()
    {
        if (UITemplate == null)
            return null;
        var made = Instantiate(UITemplate);
        var follow = made.GetOrAdd<WQUIFollowTarget>();
        follow.Target = Target.Alive() ?? Owner;
        (follow.UIOffset, follow.MaxScale) = (UIOffset, MaxScale);
        made.SetParent(Camera.Showing(made.Layer)?.Owner);
        return made;
    }

    public void SetShow(bool show) => _ui.Show(show);
}
