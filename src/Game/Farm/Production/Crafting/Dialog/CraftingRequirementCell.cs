namespace Shopvane;

/// <summary>An ingredient's place in the recipe: how much there is, and how much is needed.</summary>
public class CraftingRequirementCell : Component
{
    private const float SecondsBetweenSteps = 0.075f;

    /// <summary>Stays in its place while the ingredient itself is dragged.</summary>
    public Sprite? Icon;

    public Label? NameLabel;

    /// <summary>The count when there is enough, in green with a tick, and when there is too little, in red. Each has a label for the number.</summary>
    public SceneObject? GoodAmountLabel, BadAmountLabel;

    private string _itemId = "";
    private int _required, _amount, _displayedRequired;
    private double nextTick;

    public int Amount
    {
        get => _amount;
        set
        {
            _amount = value;
            UpdateLabels();
        }
    }

    public void Setup(ProtoInventoryItem item, int amountNeeded, int lastAmountNeeded)
    {
        WQEngineNotifications.ResourceChanged += ResourceChangedCallback;
        (_itemId, _required, _displayedRequired) = (item.id, amountNeeded, lastAmountNeeded);
        Icon.SetSpriteToFit(item.icon);
        NameLabel.Write(item.GetItemTitle());
        Show(false);
        Amount = InventoryHelper.CountOf(item.id);
    }

    public void Show(bool visible) => Icon.Alive()?.Owner.Show(visible);

    /// <summary>Lets the shown need run to the new one.</summary>
    public override void Update()
    {
        if (_displayedRequired == _required || Clock.Time < nextTick)
            return;
        nextTick = Clock.Time + SecondsBetweenSteps;
        _displayedRequired = NextNumber(_displayedRequired, _required);
        UpdateLabels();
    }

    public override void OnDestroy() => WQEngineNotifications.ResourceChanged -= ResourceChangedCallback;

    /// <summary>The next number to show: a fifth of the way further, at least one. From 0 it jumps to the target.</summary>
    internal static int NextNumber(int shown, int target)
    {
        var gap = target - shown;
        if (shown == 0)
            return target;
        return shown + (gap > 0 ? (int)MathF.Ceiling(gap * 0.2f) : (int)MathF.Floor(gap * 0.2f));
    }

    private void ResourceChangedCallback(string? inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow)
    {
        if (inventoryName is null or "currency" && itemName == _itemId)
            Amount = amount;
    }

    private void UpdateLabels()
    {
        var text = $"{_amount}/{_displayedRequired}";
        GoodAmountLabel.Alive()?.GetInChildren<Label>(includeInactive: true).Write(text);
        BadAmountLabel.Alive()?.GetInChildren<Label>(includeInactive: true).Write(text);
        GoodAmountLabel.Show(_amount >= _required);
        BadAmountLabel.Show(_amount < _required);
    }
}
