namespace Shopvane;

/// <summary>The castle keep on the farm: the way to the alliance, whose banner flies before it.</summary>
public sealed class CastleKeepTap : WQTouchBehavior
{
    /// <summary>Missing while the player belongs to no alliance.</summary>
    public Prop? banner;

    public override void Start()
    {
        AllianceManager.CurrentAllianceChanged += ShowBanner;
        ShowBanner();
    }

    public override void OnDestroy() => AllianceManager.CurrentAllianceChanged -= ShowBanner;

    public override bool OnTouch(WQGestureEvent gesture)
    {
        if (gesture is not WQTapEvent)
            return false;
        AllianceManager.OpenManagerOrLockedDialog();
        return true;
    }

    private void ShowBanner()
    {
        if (banner == null)
            return;
        banner.Owner.Active = AllianceManager.InAlliance && !WQGameManager.VisitMode;
        if (AllianceManager.CurrentAlliance is { } alliance)
            banner.Sprite = AllianceBanner.SpriteOf(alliance.BannerIcon);
    }
}
