using Shopvane.Engine;

namespace Shopvane.Bench;

/// <summary>Stops wind, water, lights and visitors of the farm, to show what they cost.</summary>
internal static class QuietFarm
{
    private static readonly string[] Scenery = ["Glitter", "Fireflies", "Visitors", "Lights", "Snow"];

    public static void Begin()
    {
        foreach (var wind in SceneObject.FindAll<Sways>())
            wind.Enabled = false;
        foreach (var day in SceneObject.FindAll<DayNightCycle>())
            day.Enabled = false;
        foreach (var name in Scenery)
            foreach (var thing in SceneObject.FindAllActive(name).ToArray())
                thing.Active = false;
    }
}
