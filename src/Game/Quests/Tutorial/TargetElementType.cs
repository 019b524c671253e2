namespace Shopvane;

/// <summary>What a forced step wants touched.</summary>
public enum TargetElementType
{
    /// <summary>Something on the farm.</summary>
    GameObj = 0,

    /// <summary>A part of the interface, the market's shelves and windows included.</summary>
    HUDElem = 3,

    /// <summary>Any open window, as the lesson waits until there is none.</summary>
    DialogButton = 4,

    /// <summary>Nothing may be touched.</summary>
    None = 7,

    /// <summary>Any place will do.</summary>
    Any = 8,
}
