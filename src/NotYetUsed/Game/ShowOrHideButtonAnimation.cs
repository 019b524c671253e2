namespace Shopvane;

/// <summary>Lets a button move and shows the hint beside it, unless the publisher wants a calmer screen.</summary>
public sealed class ShowOrHideButtonAnimation : Component
{
    public Animation? _animation;

    public SceneObject? tips;

    public override void Start()
    {
        var isLively = GameCenter.Instance is { ShowBtUI: 0 };
        if (_animation != null)
            _animation.Enabled = isLively;
        if (tips != null)
            tips.Active = isLively;
    }
}
