namespace Shopvane;

/// <summary>Where a waypoint lies, seen from the market hall.</summary>
public enum LocationType
{
    Out = 0,
    Inner = 1,
    Welcome = 2,
}
