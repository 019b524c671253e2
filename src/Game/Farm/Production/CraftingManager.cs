namespace Shopvane;

/// <summary>The crafting jobs of the workshops, which are not open yet.</summary>
public class CraftingManager : Component
{
    public static CraftingManager? Instance { get; private set; }

    public Dictionary<string, CraftingJob> Jobs { get; } = [];

    public override void Attached() => Instance = this;
}
