namespace Shopvane;

public static class UISpriteExtensions
{
    private static readonly Color OpenPage = Color.Parse("#F29A1F"), OtherPage = Color.Parse("#D9BE93");

    /// <summary>
    /// Shows a picture from any art kit, in its own size unless told otherwise. If no kit has it, the old picture stays and a warning is logged.
    /// </summary>
    /// <param name="scaleToFit">Makes it as large as fits into the current size, without distorting it. Needs isPixelPerfect to be off.</param>
    public static void SetSprite(
        this Sprite? sprite, string? spriteName, bool keepOldScale = false, bool isPixelPerfect = true, bool scaleToFit = false,
        string? preferredAtlasName = null)
    {
        if (sprite == null || string.IsNullOrEmpty(spriteName) || WQUIManager.Instance is not { } ui)
            return;
        var atlas = ui.GetAtlasForSpriteName(spriteName, preferredAtlasName);
        if (atlas == null)
        {
            Log.Warning($"There is no picture {spriteName}");
            return;
        }
        var old = sprite.Owner.LocalScale;
        sprite.AtlasName = atlas.AssetPath;
        sprite.SpriteName = spriteName;
        if (scaleToFit)
            sprite.Fit();
        if (isPixelPerfect)
            sprite.MakeNativeSize();
        if (keepOldScale)
            sprite.Owner.LocalScale = old;
    }

    /// <summary>Shows the sprite as one of a row of dots that tell which page is open.</summary>
    public static void ShowAsPageDot(this Sprite dot, bool isOpen)
    {
        dot.color = isOpen ? OpenPage : OtherPage;
        dot.Owner.LocalScale = new Vector3(isOpen ? 16f : 11f);
    }

    /// <summary>Shows a picture as large as fits into the sprite's room.</summary>
    public static void SetSpriteToFit(this Sprite? sprite, string? spriteName) => sprite.SetSprite(spriteName, isPixelPerfect: false, scaleToFit: true);
}
