namespace Shopvane;

public enum SpawnType
{
    Immediate = 0,
    Queued = 1,
}
