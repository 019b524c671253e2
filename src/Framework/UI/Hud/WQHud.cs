namespace Shopvane;

/// <summary>The component that every HUD template has. It knows the counters, and which of them shows a resource.</summary>
public class WQHud : Component, IBehindWindows
{
    public List<WQHudResourceDisplay> ResourceDisplays = [];

    /// <summary>Whether it is kept while another HUD is shown.</summary>
    public bool cacheMe;

    public void AddHudResourceDisplay(WQHudResourceDisplay? display)
    {
        if (display != null)
            ResourceDisplays.Add(display);
    }

    public void RemoveHudResourceDisplay(WQHudResourceDisplay display) => ResourceDisplays.Remove(display);

    /// <summary>The counter of a resource. On a visit, everything goes to the counter of what was taken, if that comes first.</summary>
    public WQHudResourceDisplay? GetHudDisplayForResourceName(string resourceName) =>
        ResourceDisplays.Find(d => d != null && (WQGameManager.VisitMode && d.DisplaysResource("steal") || d.DisplaysResource(resourceName)));

    public void UpdateHudResources(string resourceName, int count, int delta)
    {
        foreach (var display in ResourceDisplays)
            if (display != null && display.DisplaysResource(resourceName))
                display.SetDisplayAmount(resourceName, count, delta);
    }
}
