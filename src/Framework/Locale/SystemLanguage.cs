namespace Shopvane;

/// <summary>The languages that the game's own table has; every other device language reads English.</summary>
public enum SystemLanguage
{
    Chinese = 6,
    English = 10,
    Japanese = 22,
    Korean = 23,
    Unknown = 42,
}
