namespace Shopvane;

/// <summary>An event with orders at the edge of the farm's screen: the player's place, and a tick when an order can be filled.</summary>
public class EventOfferHUD : EventHUD
{
    private const float LookSeconds = 1f;

    public SceneObject HudContainer, ready, boost;
    public Sprite TrophyIcon;
    public Label RankAmountLabel;

    private OfferEvent? orders;
    private float wait;

    public override void Awake() => WQToggleButtonIcon.ToggleIcon += ShowEventHud;

    public override void OnDestroy() => WQToggleButtonIcon.ToggleIcon -= ShowEventHud;

    public override void Setup(WQEvent currentEvent) => orders = currentEvent as OfferEvent;

    public override void ShowEventHud(bool show) => HudContainer.Active = show && orders?.IsCompleteAndCollected() == false;

    public override void Update()
    {
        if ((wait -= Clock.UnscaledDelta) > 0f || orders == null || EventMerchantComponent.Instance.Alive() is not { } merchant)
            return;
        wait = LookSeconds;
        RankAmountLabel.Text = orders is { isEventFtueStarted: true, Rank: > 0 } ? "#" + LocaleFormatter.formatNumber(orders.Rank) : "";
        TrophyIcon.SetSpriteToFit((orders.isEventFtueStarted ? orders.PlacesWith(orders.Rank)?.Group.icon : null) ?? "cup-gold");
        boost.Active = merchant.ActiveBoost is not null;
        ready.Active = orders.isEventFtueStarted && (orders.PhaseToCollect != null || merchant.GetOffers().Exists(static offer => offer.check()));
    }

    public override void PerformAction()
    {
        if (orders == null || !WQEventManager.IsEventFeatureEnabled)
            return;
        if (orders.isEventFtueStarted)
            WQEventManager.Instance?.Open(orders);
        else
            MotdMainDialog.OpenCustomMotd(MotdCardType.EventIntro, orders.id);
    }
}
