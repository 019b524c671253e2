namespace Shopvane;

/// <summary>Belongs to one map, and is seen on that one only.</summary>
public sealed class ShowCurves : Component
{
    public int mapid;

    [Callable]
    public void Show(int id) => Owner.Active = id == mapid;
}
