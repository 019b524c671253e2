namespace Shopvane;

/// <summary>Whether a waypoint is outside the hall, inside, or on the threshold.</summary>
public enum LocationType
{
    Out = 0,
    Inner = 1,
    Welcome = 2,
}
