namespace Shopvane;

/// <summary>A moving drawing that shows how something is done. Only a player who has seen it to its end can go on.</summary>
public class FTUEGuideDialog : Component
{
    public SceneObject ActionButton, animArrow;

    public static FTUEGuideDialog? instance { get; private set; }

    public override void Start()
    {
        instance = this;
        Show(isSeen: false);
    }

    [Callable]
    public void OnAnimationComplete() => Show(isSeen: true);

    /// <summary>Shows the button to go on and its arrow once the drawing was seen. Both may be gone by then.</summary>
    private void Show(bool isSeen)
    {
        ActionButton.Alive().Show(isSeen);
        animArrow.Alive().Show(isSeen);
    }
}
