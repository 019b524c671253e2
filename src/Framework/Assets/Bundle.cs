namespace Shopvane;

/// <summary>An asset that isn't installed with the game: one row of the table of extra bundles.</summary>
public sealed class Bundle
{
    /// <summary>The name that other tables use for it.</summary>
    public string id = "";

    /// <summary>The path of its template in the bundle.</summary>
    public string assetname = "";

    /// <summary>The bundle's full file name, including the hash.</summary>
    public string file = "";

    /// <summary>Whether it is downloaded after loading, before anybody asks for it.</summary>
    public bool early;
}
