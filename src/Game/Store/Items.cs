namespace Shopvane;

/// <summary>A thing that the publisher can give.</summary>
public sealed class Items
{
    /// <summary>The publisher's number for it.</summary>
    public int itemId;

    /// <summary>The id of an item, "goods" and the number of a good, "buyrole" and that of a companion, or "levelup".</summary>
    public string id = "";
}
