namespace Shopvane;

/// <summary>Counts the goods that the player has picked on this visit.</summary>
public class HudStealDisplay : WQHudResourceDisplay
{
    private int picked;

    public override void OnEnable() => SetAmount(picked = 0);

    public override void SetDisplayAmount(string resource, int totalAmount, int deltaAmount)
    {
        // The market at home goes on earning, but coins are no goods that were picked here.
        if (deltaAmount <= 0 || ItemManager.Instance?.GetItem(resource) is not { showInStorage: true })
            return;
        picked += deltaAmount;
        base.SetDisplayAmount(resource, picked, deltaAmount);
    }
}
