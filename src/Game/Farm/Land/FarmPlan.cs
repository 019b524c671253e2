namespace Shopvane;

/// <summary>One way to lay out a farm. What it adds to the land is below it.</summary>
public class FarmPlan : Component
{
    /// <summary>What the player's own farm has, and this one hasn't.</summary>
    public SceneObject[] missing = [];

    /// <summary>What stands elsewhere.</summary>
    public SceneObject[] moved = [];

    public Vector3 by;

    public void Show(bool isHere)
    {
        Owner.Active = isHere;
        foreach (var thing in missing)
            thing.Active = !isHere;
        foreach (var thing in moved)
            thing.LocalPosition += isHere ? by : -by;
    }
}
