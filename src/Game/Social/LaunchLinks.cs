using System.Web;
using QX.Vdk;

namespace Shopvane;

/// <summary>Links with which the game was opened: whoever comes by a friend's invitation says so, and the friend is thanked.</summary>
public class LaunchLinks : Component
{
    /// <summary>Where the program leaves a link for the game.</summary>
    public const string Received = "ReceiveLaunchData";

    private const string Target = "target_url=", Page = "viral.php";
    private const double Patience = 30.0;

    private readonly List<string> links = [];
    private double nextLook, busyUntil;
    private bool isLoaded;

    /// <summary>Links from elsewhere mean nothing, whatever their path says.</summary>
    private static string Host => Uri.TryCreate(SavedValue.Read(WQVRuntime.Current, "WebViralURL", ""), UriKind.Absolute, out var address) ? address.Host : "";

    public override void Awake() => WQEngineNotifications.GameDidLoad += OnGameDidLoad;

    public override void OnDestroy() => WQEngineNotifications.GameDidLoad -= OnGameDidLoad;

    public override void Update()
    {
        if (Clock.RealTime < nextLook)
            return;
        nextLook = Clock.RealTime + 1.0;
        Collect();
        if (!isLoaded || Clock.RealTime < busyUntil)
            return;
        foreach (var link in links.ToList())
        {
            if (!Uri.TryCreate(link, UriKind.Absolute, out var address))
                links.Remove(link);
            else if (HttpUtility.ParseQueryString(address.Query) is var query && query["app_request_type"] is { } kind)
            {
                StatManager.TrackCount("session", "source", "notif", kind);
                links.Remove(link);
            }
            else if (!address.AbsolutePath.EndsWith(Page, StringComparison.Ordinal) || address.Host != Host || query["viralId"] is not { } viralId)
                links.Remove(link);
            else if (SocialManager.IsConnected)
            {
                busyUntil = Clock.RealTime + Patience;
                links.Remove(link);
                VSR.AcceptViral(viralId, Finish);
                return;
            }
        }
    }

    private void OnGameDidLoad() => isLoaded = true;

    private void Collect()
    {
        if (!Prefs.HasKey(Received))
            return;
        var link = Prefs.GetString(Received);
        Prefs.DeleteKey(Received);
        Prefs.Save();
        links.Add(link.StartsWith("fb", StringComparison.Ordinal) && link.Split(Target, 2) is [_, var target] ? Uri.UnescapeDataString(target) : link);
    }

    private void Finish(bool isAccepted)
    {
        busyUntil = 0.0;
        if (this != null && isAccepted)
            Attention.WhenFree(static () => WQGenericDialog.OpenLocalized("", "WebPassthrough_ViralSuccess", "OK", null));
    }
}
