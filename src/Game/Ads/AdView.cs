using Vap;

namespace Shopvane;

/// <summary>
/// Shows an ad's words and picture. It can be closed after the time that the ad asks for; a player who stays that long has earned what it pays.
/// </summary>
public sealed class AdView : Component
{
    /// <summary>The most seconds before an ad can be closed, whatever it asks for.</summary>
    private const int LongestDelay = 30;

    public Picture picture;
    public Label text, wait;
    public SceneObject close, look;

    private Ad? ad;
    private string? target;
    private float left;

    /// <summary>Opens an ad. False if nothing of it can be shown here.</summary>
    public static bool Open(Ad shown)
    {
        if (AdPage.Read(shown.MainContent) is not { IsEmpty: false } page || WQUIManager.Instance?.OpenCustomDialog<AdView>() is not { } view)
            return false;
        view.Show(shown, page);
        return true;
    }

    public override void Update()
    {
        if (left <= 0f)
            return;
        left -= Clock.UnscaledDelta;
        wait.Text = left > 0f ? $"{MathF.Ceiling(left)}" : "";
        close.Active = left <= 0f;
        if (left <= 0f && ad?.Credit is { } credit)
            AdManager.Instance!.Earn(credit);
    }

    [Callable]
    public void OnLook()
    {
        if (ad is null)
            return;
        Ad.reportEvent(ad.createClickEvent());
        UrlOpener.Show(target);
        if (ad.CloseAdOnClickThru)
            OnClose();
    }

    [Callable]
    public void OnClose() => WQUIManager.CloseDialog(Owner);

    /// <summary>Called by the dialog, whatever closes it.</summary>
    [Callable]
    public void OnDialogClosing()
    {
        if (ad is null)
            return;
        Ad.reportEvent(ad.createCloseEvent());
        AdManager.Instance.Alive()?.Dismiss(ad);
    }

    private void Show(Ad shown, AdPage page)
    {
        ad = shown;
        target = ad.Target ?? page.Link;
        (text.Text, look.Active) = (page.Text, target is not null);
        // At least a second, so that a tap that was meant for something else doesn't close it.
        left = Math.Clamp(ad.InterstitialCloseDelay, 1, LongestDelay);
        close.Active = false;
        if (page.Picture is { } address)
            AdPictures.Load(address, loaded =>
            {
                if (this != null)
                    picture.texture = loaded;
            });
        Ad.reportEvent(ad.createImpressionEvent());
    }
}
