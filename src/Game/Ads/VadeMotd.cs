using Vap;

namespace Shopvane;

/// <summary>A news card about another game: its picture, and its page if the player wants to see it.</summary>
public sealed class VadeMotd : DialogMOTD
{
    public Picture picture;

    private Ad? ad;
    private bool isViewed;

    public override void Awake() => WQEngineNotifications.PanelSnapped += OnPanelSnapped;

    public override void OnDestroy() => WQEngineNotifications.PanelSnapped -= OnPanelSnapped;

    public override void Start()
    {
        ad = CrossPromoManager.Instance.Alive()?.ActiveAd;
        if (ad?.ImageURL is { } address)
            AdPictures.Load(address, texture =>
            {
                if (this == null)
                    return;
                if (texture is null)
                    Dismiss();
                else
                    picture.texture = texture;
            });
        else
            Dismiss();
    }

    public override void OnClick()
    {
        if (ad is not null)
        {
            Ad.reportEvent(ad.createClickEvent());
            UrlOpener.Show(ad.Target);
        }
        ClosePanel();
    }

    /// <summary>Removes the card from the news, as it has no place there without a picture.</summary>
    private void Dismiss() => MotdMainDialog.Alive()?.DismissCardNow(this);

    private void OnPanelSnapped(SceneObject panel, SceneObject item)
    {
        if (item != Owner || isViewed || ad is null)
            return;
        isViewed = true;
        Ad.reportEvent(ad.createImpressionEvent());
    }
}
