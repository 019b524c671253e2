namespace Shopvane;

/// <summary>The badge on the build store's button: how many new things the store has in all its categories.</summary>
public class GeneralStoreAlertBadge : Component
{
    private WQAlertBadge? _alertBadge;

    public static int TotalNewItemAlerts() => Enum.GetNames<MarketCategory>().Sum(WQAlertManager.NumAlertsForCategory);

    public override void Awake()
    {
        _alertBadge = Get<WQAlertBadge>();
        WQEngineNotifications.AlertManagerUpdate += AutoUpdate;
        AutoUpdate();
    }

    public override void OnDestroy() => WQEngineNotifications.AlertManagerUpdate -= AutoUpdate;

    public void AutoUpdate() => _alertBadge.Alive()?.UpdateNumAlerts(TotalNewItemAlerts());
}
