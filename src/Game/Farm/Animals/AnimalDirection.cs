namespace Shopvane;

/// <summary>The direction in which a small animal walks.</summary>
public enum AnimalDirection
{
    Idle = 0,
    LeftUp = 1,
    LeftDown = 2,
    RightUp = 3,
    RightDown = 4,
}
