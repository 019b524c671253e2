using Vap;

namespace Shopvane;

/// <summary>Promotes one other game on a news card. The runtime value "CrossPromoId" names it; by default there is none.</summary>
public sealed class CrossPromoManager : Component
{
    private const int UPDATE_INTERVAL_SECONDS = 30;
    private const string ACTIVE_CROSS_PROMO_VRUNTIME = "CrossPromoId";

    private long lastUpdateTime;
    private string activeCrossPromoId = "";

    public static CrossPromoManager? Instance { get; private set; }

    public Ad? ActiveAd { get; private set; }

    public bool IsEligibleForActiveCrossPromo => activeCrossPromoId.Length > 0 && ActiveAd is not null;

    internal static void AddFunction() =>
        ProtoExpression.RegisterFunction("IsEligibleForActiveCrossPromo", "", static _ => Instance.Alive()?.IsEligibleForActiveCrossPromo == true);

    public override void Attached() => Instance = this;

    public override void Awake() => AdManager.OnGrantAdReward += OnPaid;

    public override void OnDestroy() => AdManager.OnGrantAdReward -= OnPaid;

    public override void Update()
    {
        var now = WQTime.CurrentUnix();
        if (!AdManager.IsOn || now <= lastUpdateTime + UPDATE_INTERVAL_SECONDS || !WQVRuntime.NotWaiting || !WQNetStatus.IsOnline())
            return;
        lastUpdateTime = now;
        var named = SavedValue.Read(WQVRuntime.Values, ACTIVE_CROSS_PROMO_VRUNTIME, "");
        if (named == activeCrossPromoId)
            return;
        (activeCrossPromoId, ActiveAd) = (named, null);
        if (named.Length > 0)
            AdManager.Instance!.RequestAd(named, ad => ActiveAd = named == activeCrossPromoId ? ad : ActiveAd, static _ => { });
    }

    /// <summary>A player who was paid for an ad is left alone until another game is named.</summary>
    private void OnPaid(string adSlotName) => ActiveAd = null;
}
