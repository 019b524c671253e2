namespace Shopvane;

/// <summary>One way to lay out a farm. What it adds to the land are its child objects.</summary>
public class FarmPlan : Component
{
    /// <summary>Things that the player's own farm has, and this one hasn't.</summary>
    public SceneObject[] missing = [];

    /// <summary>Things that stand elsewhere on this farm. <see cref="by"/> leads there from their usual place.</summary>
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
