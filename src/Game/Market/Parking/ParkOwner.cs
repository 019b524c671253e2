namespace Shopvane;

/// <summary>Whose car park is on view.</summary>
public enum ParkOwner
{
    Self = 0,
    Friend = 1,
}
