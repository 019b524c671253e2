namespace QXFamily;

/// <summary>A tab that shows a page of its own.</summary>
public class TabSelect : Component
{
    public Checkbox tab;
    public SceneObject target;

    /// <summary>Shown while something waits on the page.</summary>
    public SceneObject warningTips;

    public override void Awake() => tab.OnChanged = isOn => target.Active = isOn;

    public void Select() => tab.IsOn = true;
}
