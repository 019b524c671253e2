using Vap;

namespace Shopvane;

/// <summary>The way to ads, which nobody sees unless the runtime value "Advertising" or the console says so. One ad is kept for each place.</summary>
public sealed class AdManager : Component
{
    private const string Switch = "Advertising", ProductionEnv = "VadeProductionEnv";

    private readonly Dictionary<string, Slot> cache = [];

    public static AdManager? Instance { get; private set; }

    /// <summary>The console's word; null leaves it to the runtime values.</summary>
    public static bool? Wanted { get; set; }

    public static bool IsOn => Wanted ?? SavedValue.Read(WQVRuntime.Values, Switch, false);

    public override void Attached() => Instance = this;

    /// <summary>Asks for an ad, or gives the one that is known. Of several who ask at the same time, all are answered.</summary>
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
        VAPAdEngineMethodCall.VAP_PLUGIN = SavedValue.Read(WQVRuntime.Values, ProductionEnv, true) ? "adengine" : "adengine-staging";
        new VAPAdEngineMethodCall("selectAds", new OrderedMap { ["adSlotNames"] = new List<object?> { adSlotName } }).send(answer => Answer(adSlotName, slot, answer));
    }

    /// <summary>It was seen: the next one may come.</summary>
    public void Dismiss(Ad ad) => cache.Remove(ad.SlotName);

    private void Answer(string name, Slot slot, OrderedMap? answer)
    {
        slot.Ad = Ad.ParseAds(answer).GetValueOrDefault(name)?.FirstOrDefault();
        // Whatever has failed can be asked for again.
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
