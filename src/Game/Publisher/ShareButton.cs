namespace Shopvane;

/// <summary>Takes a picture of the moment to show it around; away where that is not possible.</summary>
public sealed class ShareButton : Component
{
    /// <summary>As in <see cref="GameCenter.ShareToWX"/>.</summary>
    public int shareType;

    public string picture = "";

    public override void Start() => Owner.Active = GameCenter.Instance is { isShowWXShare: true };

    [Callable]
    public void OnShare() => GameCenter.ShareToWX(false, shareType, picture);
}
