namespace Shopvane;

/// <summary>Something that the game doesn't bring along.</summary>
public sealed class Bundle
{
    /// <summary>By which tables name it.</summary>
    public string id = "";

    /// <summary>The template in the bundle.</summary>
    public string assetname = "";

    /// <summary>The bundle, under its full name with the hash.</summary>
    public string file = "";

    /// <summary>Fetched as soon as there is time, before anybody asks.</summary>
    public bool early;
}
