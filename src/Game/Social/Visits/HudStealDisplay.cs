namespace Shopvane;

/// <summary>Counts what the player has picked on this visit, whatever it is.</summary>
public class HudStealDisplay : WQHudResourceDisplay
{
    private int picked;

    public override void OnEnable() => SetAmount(picked = 0);

    public override void SetDisplayAmount(string resource, int totalAmount, int deltaAmount)
    {
        if (deltaAmount <= 0)
            return;
        picked += deltaAmount;
        base.SetDisplayAmount(resource, picked, deltaAmount);
    }
}
