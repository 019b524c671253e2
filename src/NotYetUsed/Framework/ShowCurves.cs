namespace Shopvane;

/// <summary>Shows its object only on the map that it belongs to.</summary>
public sealed class ShowCurves : Component
{
    public int mapid;

    [Callable]
    public void Show(int id) => Owner.Active = id == mapid;
}
