using System.Text;
using System.Web;
using QX.Vdk;

namespace Shopvane;

/// <summary>Handles links that the game was opened with. A friend's invitation is accepted, and the friend is thanked.</summary>
public class LaunchLinks : Component
{
    /// <summary>The preference in which the program leaves a link for the game.</summary>
    public const string Received = "ReceiveLaunchData";

    private const string Target = "target_url=", Page = "viral.php";
    private const double Patience = 30.0;

    private double nextLook, busyUntil;
    private bool isLoaded;

    private static string HandedOver => Path.Combine(Paths.Data, "opened-link");

    /// <summary>The host of our own invitations. Links to any other are ignored, whatever their path says.</summary>
    private static string Host => Uri.TryCreate(SavedValue.Read(WQVRuntime.Current, "WebViralURL", ""), UriKind.Absolute, out var address) ? address.Host : "";

    /// <summary>Passes a link on to a game that is already running.</summary>
    public static void HandOver(string link) => AtomicFile.WriteShared(HandedOver, Encoding.UTF8.GetBytes(link));

    public override void Awake() => WQEngineNotifications.GameDidLoad += OnGameDidLoad;

    public override void Start() => StartRoutine(WatchHandedOver());

    public override void OnDestroy() => WQEngineNotifications.GameDidLoad -= OnGameDidLoad;

    public override void Update()
    {
        if (Clock.RealTime < nextLook)
            return;
        nextLook = Clock.RealTime + 1.0;
        if (!isLoaded || Clock.RealTime < busyUntil || !Prefs.HasKey(Received))
            return;
        var link = Prefs.GetString(Received);
        if (link.StartsWith("fb", StringComparison.Ordinal) && link.Split(Target, 2) is [_, var target])
            link = Uri.UnescapeDataString(target);
        var query = Uri.TryCreate(link, UriKind.Absolute, out var address) ? HttpUtility.ParseQueryString(address.Query) : [];
        if (query["app_request_type"] is { } kind)
            StatManager.TrackCount("session", "source", "notif", kind);
        else if (address?.AbsolutePath.EndsWith(Page, StringComparison.Ordinal) == true && address.Host == Host && query["viralId"] is { } viralId)
        {
            // The invitation waits, also over restarts, until the player has an account and the service has answered.
            if (SocialManager.IsConnected)
            {
                var received = Prefs.GetString(Received);
                busyUntil = Clock.RealTime + Patience;
                VSR.AcceptViral(viralId, isAccepted => Finish(received, isAccepted));
            }
            return;
        }
        Forget();
    }

    /// <summary>Looks for links in the background: the player's folder may be on a network that doesn't answer for seconds.</summary>
    private static IEnumerator WatchHandedOver()
    {
        while (true)
        {
            var look = Task.Run(static () => File.Exists(HandedOver) ? File.ReadAllText(HandedOver) : null);
            yield return Background.Wait(look);
            if (look is { IsCompletedSuccessfully: true, Result: { } link })
            {
                Prefs.SetString(Received, link);
                yield return Background.Wait(DiskQueue.Add(static () => AtomicFile.Delete(HandedOver)));
            }
            yield return Wait.RealSeconds(1f);
        }
    }

    private static void Forget()
    {
        Prefs.DeleteKey(Received);
        Prefs.Save();
    }

    private void OnGameDidLoad() => isLoaded = true;

    private void Finish(string link, bool isAccepted)
    {
        if (this == null)
            return;
        StartRoutine(ForgetOnceSaved(link));
        if (isAccepted)
            Attention.WhenFree(static () => WQGenericDialog.OpenLocalized("WebPassthrough_ViralTitle", "WebPassthrough_ViralSuccess", "OK", null));
    }

    /// <summary>Keeps the link until the friend whom it has brought is on the disk.</summary>
    private IEnumerator ForgetOnceSaved(string link)
    {
        WQGameManager.Instance?.SaveUserBlob(saveImmediate: true);
        // Saving only begins at the end of the frame.
        yield return null;
        yield return Background.Wait(DiskQueue.Add(static () => { }));
        busyUntil = 0.0;
        // Another link may have come meanwhile.
        if (Prefs.GetString(Received) == link)
            Forget();
    }
}
