namespace Shopvane;

/// <summary>Shows the treasure chest again, after <see cref="HideTreasureChest"/>.</summary>
public class ShowTreasureChest(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        if ((HideTreasureChest.chest.Alive() ?? GameActionUtils.FindObjectByName("TreasureChest")) is not { } chest)
        {
            TryLater();
            return;
        }
        chest.Active = true;
        HideTreasureChest.chest = null;
    }
}
