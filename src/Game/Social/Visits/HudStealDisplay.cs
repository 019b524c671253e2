namespace Shopvane;

/// <summary>Counts what the player has picked on this visit, whatever it is.</summary>
public class HudStealDisplay : WQHudResourceDisplay
{
    public override void OnEnable() => SetAmount(0);

    public override void SetDisplayAmount(string resource, int totalAmount, int deltaAmount)
    {
        if (deltaAmount > 0)
            base.SetDisplayAmount(resource, Amount + deltaAmount, deltaAmount);
    }
}
