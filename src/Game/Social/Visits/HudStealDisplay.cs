namespace Shopvane;

/// <summary>Counts what the player has picked on this visit, whatever it is.</summary>
public class HudStealDisplay : WQHudResourceDisplay
{
    private int picked;

    public override void OnEnable() => SetAmount(picked = 0);

    public override void SetDisplayAmount(string resource, int totalAmount, int deltaAmount)
    {
        // Kept while the player is at home, it hears there of the market's money, too.
        if (deltaAmount <= 0 || !Owner.ActiveInHierarchy)
            return;
        picked += deltaAmount;
        base.SetDisplayAmount(resource, picked, deltaAmount);
    }
}
