namespace Shopvane;

/// <summary>A drawing that moves and shows how something is done. Only who has seen it to its end can go on.</summary>
public class FTUEGuideDialog : Component
{
    public SceneObject ActionButton, animArrow;

    public static FTUEGuideDialog? instance { get; private set; }

    public override void Start()
    {
        instance = this;
        Show(false);
    }

    [Callable]
    public void OnAnimationComplete() => Show(true);

    /// <summary>The player has gone on, and needs neither any more.</summary>
    private void Show(bool isSeen)
    {
        ActionButton.Alive().Show(isSeen);
        animArrow.Alive().Show(isSeen);
    }
}
