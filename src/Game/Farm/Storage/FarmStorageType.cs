namespace Shopvane;

public enum FarmStorageType
{
    Barn = 0,
    Silo = 1,
    All = 2,
}
