namespace Shopvane;

/// <summary>A thing that the publisher can give.</summary>
public sealed class Items
{
    /// <summary>The publisher's number.</summary>
    public int itemId;

    /// <summary>An item, or "goods" and a good's number, "buyrole" and a companion's, or "levelup".</summary>
    public string id = "";
}
