namespace Shopvane;

/// <summary>Shows its object only while the player has enough of something, or once a quest is done. Templates can use it without any code.</summary>
public class ToggleActivateByResource : Component
{
    public ActivationStyle activationStyle = ActivationStyle.MoreOrEqualThan;
    public string inventoryName = "";

    /// <summary>The id of the item or the quest.</summary>
    public string resourceName = "";

    public int amount;

    public enum ActivationStyle
    {
        LessThan,
        LessOrEqualThan,
        Equals,
        MoreOrEqualThan,
        MoreThan,
        QuestComplete,
    }

    public bool ShouldBeActive { get; private set; }

    public override void Start()
    {
        WQEngineNotifications.ResourceChanged += OnResourceChanged;
        QuestHooks.GenericEvent += OnQuestEvent;
        ManualUpdate();
    }

    public override void OnDestroy()
    {
        WQEngineNotifications.ResourceChanged -= OnResourceChanged;
        QuestHooks.GenericEvent -= OnQuestEvent;
    }

    /// <summary>Checks again whether to show the object. Without such an inventory nothing changes.</summary>
    public void ManualUpdate()
    {
        if (WQPlayer.Instance?.GetInventory(inventoryName) is not { } inventory)
            return;
        var count = inventory.GetCount(resourceName);
        ShouldBeActive = activationStyle switch
        {
            ActivationStyle.LessThan => count < amount,
            ActivationStyle.LessOrEqualThan => count <= amount,
            ActivationStyle.Equals => count == amount,
            ActivationStyle.MoreOrEqualThan => count >= amount,
            ActivationStyle.MoreThan => count > amount,
            _ => WQQuestManager.isQuestCompleted(resourceName),
        };
        Owner.Active = ShouldBeActive;
    }

    private void OnResourceChanged(string inventory, string itemName, int count, int delta, bool allowMaxOverflow)
    {
        if (inventory == inventoryName && itemName == resourceName)
            ManualUpdate();
    }

    private void OnQuestEvent(string eventId)
    {
        if (eventId == nameof(ManualUpdate))
            ManualUpdate();
    }
}
