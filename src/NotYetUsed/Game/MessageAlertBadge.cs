namespace Shopvane;

/// <summary>Badge with the number of unread messages and chat lines, on the button that leads to them.</summary>
public class MessageAlertBadge : Component
{
    private const int Most = 99;

    private WQAlertBadge? _alertBadge;

    protected virtual int Count => NotifyManager.Instance.unreadNum + ChatManager.Instance.UnReadNum;

    public override void Awake()
    {
        _alertBadge = Get<WQAlertBadge>();
        WQEngineNotifications.AlertManagerUpdate += AutoUpdate;
        AutoUpdate();
    }

    public override void OnDestroy() => WQEngineNotifications.AlertManagerUpdate -= AutoUpdate;

    private void AutoUpdate() => _alertBadge.Alive()?.UpdateNumAlerts(Math.Min(Most, Count));
}
