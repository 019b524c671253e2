namespace Shopvane;

/// <summary>How much water the player has, of all that the can holds.</summary>
public class WaterToaster : CountingToaster
{
    protected override string LocKey => "WaterToaster_Total";

    public override int GetLimit() => FarmStorageManager.GetWaterLimit();

    /// <summary>Shows a new amount. A notice that is still shown goes on counting from where it is.</summary>
    public void UpdateTargetValue(int updatedTargetValue)
    {
        targetValue = updatedTargetValue;
        if (IsWaiting)
            return;
        ShowTarget();
        Count();
    }
}
