namespace Shopvane;

public enum GesturePhase
{
    None = 0,
    Begin = 1,
    InProgress = 2,
    End = 3,
    Instant = 4,
}
