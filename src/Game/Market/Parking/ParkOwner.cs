namespace Shopvane;

/// <summary>Whose car park is shown.</summary>
public enum ParkOwner
{
    Self = 0,
    Friend = 1,
}
