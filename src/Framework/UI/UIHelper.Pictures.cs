namespace Shopvane;

public static partial class UIHelper
{
    private const float ColorTweenSeconds = 0.3f;

    /// <summary>Shows a picture from any art kit in its own size, or nothing if no kit has it.</summary>
    public static void SetIcon(string? iconName, Sprite? sprite)
    {
        if (sprite == null)
            return;
        var atlas = WQUIManager.Instance?.GetAtlasForSpriteName(iconName ?? "");
        if (atlas != null)
            sprite.AtlasName = atlas.AssetPath;
        sprite.SpriteName = atlas != null ? iconName! : "";
        sprite.MakeNativeSize();
    }

    /// <summary>Adds a picture under an anchor; null if no art kit has it.</summary>
    public static Sprite? SetIcon(string? iconName, SceneObject placementAnchor)
    {
        if (string.IsNullOrEmpty(iconName) || WQUIManager.Instance?.GetAtlasForSpriteName(iconName) == null)
            return null;
        var sprite = new SceneObject("Sprite", placementAnchor) { Layer = placementAnchor.Layer }.Add<Sprite>();
        SetIcon(iconName, sprite);
        return sprite;
    }

    /// <summary>Swaps two pictures: from now on, everything that shows one of them shows the other.</summary>
    public static void SwapSpriteNames(string spriteNameA, string spriteNameB)
    {
        var (a, b) = (WQUIManager.Instance?.GetAtlasForSpriteName(spriteNameA), WQUIManager.Instance?.GetAtlasForSpriteName(spriteNameB));
        if (a != null && b != null)
            Atlas.Swap(a, spriteNameA, b, spriteNameB);
    }

    public static void ColorTweenHierarchy(SceneObject root, Color color)
    {
        foreach (var widget in root.GetAllInChildren<Widget>())
            Tween.Colour(widget, color, ColorTweenSeconds);
    }

    /// <param name="initialAlpha">The opacity to begin with; -1 for the current one.</param>
    public static void TweenAlphaRecursive(SceneObject? target, float duration, float alpha, float initialAlpha = -1f)
    {
        if (target == null)
            return;
        foreach (var panel in target.GetAllInChildren<Panel>())
        {
            if (initialAlpha != -1f)
                panel.alpha = initialAlpha;
            Tween.Alpha(panel, alpha, duration);
        }
    }
}
