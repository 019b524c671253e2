namespace Shopvane;

/// <summary>The small red badge on a button: a count of what is new, or a plain dot.</summary>
public class WQAlertBadge : Component
{
    private const int MostCounted = 9;

    public AlertType type;
    public Label? counterLabel;
    public SceneObject? binaryIndicator;

    /// <summary>The name under which the count is saved that the player has seen behind the button. Only a larger one is red. Empty if all are.</summary>
    public string memory = "";

    /// <summary>Whether only what is new since then counts, as nothing is lost by leaving the rest behind the button.</summary>
    public bool forgetsSeen;

    public Sprite? picture;

    /// <summary>Hides the badge while it is shown. What the player sees behind the button still counts as seen.</summary>
    public SceneObject? instead;

    [Authored]
    private string _key = "";

    private int count;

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
        Pointer.Tapped += OnTapped;
        AutoUpdate();
    }

    public override void OnDestroy()
    {
        WQEngineNotifications.AlertManagerUpdate -= AutoUpdate;
        Pointer.Tapped -= OnTapped;
    }

    public void UpdateNumAlerts(int numAlerts)
    {
        binaryIndicator.Show(false);
        count = numAlerts;
        // While the game loads, not everything can be counted yet.
        if (memory.Length > 0 && count < Prefs.GetInt(memory) && WQStartupManager.Finished)
            Prefs.SetInt(memory, count);
        ShowCount();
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

    private void OnTapped(SceneObject tapped)
    {
        if (memory.Length == 0 || !Owner.IsPartOf(tapped))
            return;
        Prefs.SetInt(memory, count);
        ShowCount();
    }

    private void ShowCount()
    {
        var seen = memory.Length > 0 ? Prefs.GetInt(memory) : 0;
        var shown = forgetsSeen ? count - seen : count;
        Owner.Active = shown > 0 && instead.Alive()?.Active != true;
        if (counterLabel != null)
        {
            counterLabel.Owner.Active = true;
            counterLabel.Text = shown > MostCounted ? $"{MostCounted}+" : $"{shown}";
        }
        if (memory.Length > 0)
            picture!.SpriteName = count > seen ? "badge" : "badge-seen";
    }
}
