namespace Shopvane;

/// <summary>The languages of the language table. Players with any other language read English.</summary>
public enum SystemLanguage
{
    Chinese = 6,
    English = 10,
    Japanese = 22,
    Korean = 23,
    Unknown = 42,
}
