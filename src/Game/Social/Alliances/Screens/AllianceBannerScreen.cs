namespace Shopvane;

/// <summary>A banner that unrolls over the middle of the screen when the player has joined or founded an alliance.</summary>
public sealed class AllianceBannerScreen : Component
{
    public AllianceBanner Banner;
    public Label Text;

    public static void Open(string banner, string? text)
    {
        if (WQUIManager.Instance?.OpenCustomDialog<AllianceBannerScreen>() is not { } screen)
            return;
        screen.Banner.Show(banner);
        screen.Text.Text = text ?? "";
        WQEngineNotifications.RaiseSound("sndAlliances");
    }
}
