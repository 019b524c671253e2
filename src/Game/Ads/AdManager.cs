using Vap;

namespace Shopvane;

/// <summary>Gets ads, which nobody sees unless the runtime value "Advertising" or the console says so. One ad is kept for each place.</summary>
public sealed partial class AdManager : Component
{
    private const string Switch = "Advertising", ProductionEnv = "VadeProductionEnv", AutopopAds = "VadeAutopopAds", MoreGames = "more-games";

    private readonly Dictionary<string, Slot> cache = [];
    private bool isPopWaiting;

    public static AdManager? Instance { get; private set; }

    /// <summary>What the console has chosen; null leaves it to the runtime values.</summary>
    public static bool? Wanted { get; set; }

    public static bool IsOn => Wanted ?? SavedValue.Read(WQVRuntime.Values, Switch, false);

    public override void Attached() => Instance = this;

    public override void Awake() => WQEngineNotifications.GameDidLoad += RequestAutoPopAds;

    public override void Start() => StartRoutine(CheckAgain());

    public override void OnDestroy() => WQEngineNotifications.GameDidLoad -= RequestAutoPopAds;

    public override void OnApplicationPause(bool paused)
    {
        if (!paused && WQEntityChunkManager.AllEntitiesLoaded && credits.Count == 0)
            RequestAutoPopAds();
    }

    /// <summary>Shows other games to a player who asks for them.</summary>
    public static void ShowMoreGames()
    {
        if (!GameCenter.ShowAdPage())
            Instance!.RequestAd(MoreGames, static ad =>
            {
                if (!AdView.Open(ad))
                    TellNothing(null);
            }, TellNothing);
    }

    /// <summary>Asks for the ad of a place, or returns the one that is known. If several callers ask at the same time, all get an answer.</summary>
    public void RequestAd(string adSlotName, Action<Ad> onReceivedAd, Action<AdError?> onReceivedError)
    {
        if (!IsOn)
        {
            onReceivedError(null);
            return;
        }
        if (cache.TryGetValue(adSlotName, out var slot))
        {
            if (slot.Ad is { } known)
                onReceivedAd(known);
            else
                slot.Waiting.Add((onReceivedAd, onReceivedError));
            return;
        }
        cache[adSlotName] = slot = new Slot();
        slot.Waiting.Add((onReceivedAd, onReceivedError));
        SelectAds([adSlotName], answer => Answer(adSlotName, slot, answer));
    }

    /// <summary>Called when an ad was seen, so that the next one can come.</summary>
    public void Dismiss(Ad ad) => cache.Remove(ad.SlotName);

    private static void TellNothing(AdError? error) => ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", "Ad_None") ?? "", 2f);

    private static void SelectAds(List<object?> places, Action<OrderedMap?> answered)
    {
        VAPAdEngineMethodCall.VAP_PLUGIN = SavedValue.Read(WQVRuntime.Values, ProductionEnv, true) ? "adengine" : "adengine-staging";
        new VAPAdEngineMethodCall("selectAds", new OrderedMap { ["adSlotNames"] = places }).send(answered);
    }

    /// <summary>Shows ads that come by themselves: one at a time, and only when the player has time for it.</summary>
    private void RequestAutoPopAds()
    {
        if (!IsOn || isPopWaiting || WQVRuntime.Values.GetValueOrDefault(AutopopAds) is not List<object?> { Count: > 0 } places)
            return;
        isPopWaiting = true;
        SelectAds(places, answer =>
        {
            var ad = Ad.ParseAds(answer).Values.SelectMany(static ads => ads).FirstOrDefault(static ad => ad.CreativeType == AdCreativeType.MRAID);
            if (ad is null)
                isPopWaiting = false;
            else
                Attention.WhenFree(() =>
                {
                    isPopWaiting = false;
                    if (IsOn)
                        AdView.Open(ad);
                });
        });
    }

    private void Answer(string name, Slot slot, OrderedMap? answer)
    {
        slot.Ad = Ad.ParseAds(answer).GetValueOrDefault(name)?.FirstOrDefault();
        // A request that has failed can be made again.
        if (slot.Ad is null)
            cache.Remove(name);
        var error = Ad.ParseErrors(answer).GetValueOrDefault(name);
        foreach (var (received, failed) in slot.Waiting)
            if (slot.Ad is { } ad)
                received(ad);
            else
                failed(error);
        slot.Waiting.Clear();
    }

    private sealed class Slot
    {
        public Ad? Ad;
        public readonly List<(Action<Ad> Received, Action<AdError?> Failed)> Waiting = [];
    }
}
