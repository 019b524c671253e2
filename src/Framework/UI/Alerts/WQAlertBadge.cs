namespace Shopvane;

/// <summary>The small red badge on a button: a count of what is new, or a plain dot.</summary>
public class WQAlertBadge : Component
{
    private const int MostCounted = 9;

    public AlertType type;
    public Label? counterLabel;
    public SceneObject? binaryIndicator;

    [Authored]
    private string _key = "";

    public string Key
    {
        get => _key;
        set
        {
            _key = value;
            AutoUpdate();
        }
    }

    public override void Awake()
    {
        // Hidden badges listen as well, so that they can show themselves when there is something to count.
        WQEngineNotifications.AlertManagerUpdate += AutoUpdate;
        AutoUpdate();
    }

    public override void OnDestroy() => WQEngineNotifications.AlertManagerUpdate -= AutoUpdate;

    public void UpdateNumAlerts(int numAlerts)
    {
        if (counterLabel != null)
        {
            counterLabel.Owner.Active = true;
            counterLabel.Text = numAlerts > MostCounted ? $"{MostCounted}+" : $"{numAlerts}";
        }
        binaryIndicator.Show(false);
        Owner.Active = numAlerts > 0;
    }

    public void UpdateToggleAlert(bool active)
    {
        Owner.Active = active;
        if (!active)
            return;
        if (counterLabel != null)
            counterLabel.Owner.Active = false;
        binaryIndicator.Show(true);
    }

    public void AutoUpdate()
    {
        switch (type)
        {
            case AlertType.ID:
                UpdateToggleAlert(WQAlertManager.AlertExistsForId(_key));
                break;
            case AlertType.Category:
                UpdateNumAlerts(WQAlertManager.NumAlertsForCategory(_key));
                break;
            case AlertType.ClassName:
                UpdateNumAlerts(WQAlertManager.NumAlertsForClassName(_key));
                break;
        }
    }
}
