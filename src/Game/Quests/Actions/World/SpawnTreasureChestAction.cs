namespace Shopvane;

/// <summary>The place of the daily chests sends up the one of the first lessons.</summary>
public class SpawnTreasureChestAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        if (GameActionUtils.FindObjectByName(Data.param1 ?? "").Alive()?.Get<DailyTreasureChest>() is { } place)
            place.SpawnTreasureChest(true);
        else
            TryLater();
    }
}
