namespace Shopvane;

/// <summary>One of the seven days in the sign-in calendar.</summary>
public class SignInDay : Component
{
    public SceneObject selected;

    /// <summary>Shown once the day's gift was taken.</summary>
    public SceneObject got;

    public Sprite icon;

    [Callable]
    public void OnClick() => GetInParents<SignInEveryDay>()?.select(this);
}
