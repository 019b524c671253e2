namespace Shopvane;

/// <summary>The arrow over the button to the small animals.</summary>
public class ArrowTinyIcon : Component
{
    public SceneObject? arrow;

    public static ArrowTinyIcon? instance { get; private set; }

    public override void Attached() => instance = this;

    public override void Start() => OnClick();

    [Callable]
    public void OnClick() => arrow.Show(false);
}
