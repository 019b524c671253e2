namespace Shopvane;

/// <summary>A button that shares a picture of the moment. Hidden where that isn't possible.</summary>
public sealed class ShareButton : Component
{
    /// <summary>As in <see cref="GameCenter.ShareToWX"/>.</summary>
    public int shareType;

    public string picture = "";

    public override void Start() => Owner.Active = GameCenter.Instance is { isShowWXShare: true };

    [Callable]
    public void OnShare() => GameCenter.ShareToWX(isShareFriend: false, shareType, picture);
}
