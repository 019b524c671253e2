// Types that the events name and whose real classes are on their way: whoever lands the real one deletes its line here.
namespace Shopvane;

public partial class WQActionSequence;

public partial class MarketHud
{
    public static void ShowLicence(string text) => Log.Info(text);

    public static void OnShopCoinButtonClick() => Log.Info("The shop is not open yet");

    public static void OnShopKeyButtonClick() => Log.Info("The shop is not open yet");
}

public static class MarketVideo
{
    public static bool IsAvailable => false;

    public static void PlayVideo(Action success) { }
}
