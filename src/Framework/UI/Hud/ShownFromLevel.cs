namespace Shopvane;

/// <summary>A button of the farm that a new player does not need yet.</summary>
public class ShownFromLevel : Component
{
    public int level = 1;

    private bool isOffered = true;

    public override void Awake() => WQEngineNotifications.ResourceChanged += OnResourceChanged;

    public override void Start() => Show(WQLevelManager.CurLevel);

    public override void OnDestroy() => WQEngineNotifications.ResourceChanged -= OnResourceChanged;

    /// <summary>From its level on the button is there as long as it leads to something.</summary>
    public void Offer(bool isThere)
    {
        isOffered = isThere;
        Show(WQLevelManager.CurLevel);
    }

    private void OnResourceChanged(string? inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow)
    {
        if (itemName == "level")
            Show(amount);
    }

    private void Show(int reached) => Owner.ShowInGrid(isOffered && reached >= level);
}
