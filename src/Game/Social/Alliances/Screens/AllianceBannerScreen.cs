namespace Shopvane;

/// <summary>The banner unrolls over the middle of the screen: the player has joined an alliance, or founded one.</summary>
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
