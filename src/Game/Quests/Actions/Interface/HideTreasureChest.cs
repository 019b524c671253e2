namespace Shopvane;

/// <summary>Puts the treasure chest out of sight for a lesson.</summary>
public class HideTreasureChest(WQProtoAction data) : InstantAction(data)
{
    /// <summary>The hidden chest, kept here because a hidden object can't be found by its name.</summary>
    public static SceneObject? chest { get; set; }

    protected override void Perform()
    {
        if (GameActionUtils.FindObjectByName("TreasureChest") is not { } found)
        {
            TryLater();
            return;
        }
        chest = found;
        found.Active = false;
    }
}
