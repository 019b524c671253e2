namespace Shopvane;

/// <summary>Another game of the publisher, with its pictures as soon as they have come.</summary>
public sealed record PromotionDataVO(int id, string title, string description, string icon, string img, string banner)
{
    public Texture? iconTexture, imgTexture, bannerTexture;

    /// <summary>Whether all its pictures have come or were given up.</summary>
    public bool isDone;

    /// <summary>Null if the entry describes no game.</summary>
    public static PromotionDataVO? Read(OrderedMap entry)
    {
        return SavedValue.Read(entry, "id", -1) is >= 0 and var id
            ? new PromotionDataVO(id, Text("title"), Text("description"), Text("icon"), Text("img"), Text("banner")) : null;

        string Text(string name) => SavedValue.Read(entry, name, "");
    }
}
