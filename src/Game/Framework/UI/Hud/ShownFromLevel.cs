namespace Shopvane;

/// <summary>A button of the farm that a new player does not need yet. From its level on others decide whether it is there.</summary>
public class ShownFromLevel : Component
{
    public int level = 1;

    public override void Awake() => WQEngineNotifications.ResourceChanged += OnResourceChanged;

    public override void Start()
    {
        if (WQLevelManager.CurLevel < level)
            Show(false);
        else
            Leave();
    }

    public override void OnDestroy() => Leave();

    private void OnResourceChanged(string? inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow)
    {
        if (itemName != "level" || amount < level)
            return;
        Leave();
        Show(true);
    }

    private void Leave() => WQEngineNotifications.ResourceChanged -= OnResourceChanged;

    private void Show(bool isShown)
    {
        Owner.Active = isShown;
        Owner.GetInParents<Grid>()?.Reposition();
    }
}
