namespace Shopvane;

/// <summary>Spawns the treasure chest of the first lessons, in the place of the daily one.</summary>
public class SpawnTreasureChestAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        if (GameActionUtils.FindObjectByName(Data.param1 ?? "").Alive()?.Get<DailyTreasureChest>() is { } place)
            place.SpawnTreasureChest(ftue: true);
        else
            TryLater();
    }
}
