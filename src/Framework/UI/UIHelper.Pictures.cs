namespace Shopvane;

public static partial class UIHelper
{
    private const float ColorTweenSeconds = 0.3f;

    /// <summary>Shows a picture of any art kit in its own size; nothing, when no kit has it.</summary>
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

    /// <summary>Adds a picture under an anchor; none when no art kit has it.</summary>
    public static Sprite? SetIcon(string? iconName, SceneObject placementAnchor)
    {
        if (string.IsNullOrEmpty(iconName) || WQUIManager.Instance?.GetAtlasForSpriteName(iconName) == null)
            return null;
        var sprite = new SceneObject("Sprite", placementAnchor) { Layer = placementAnchor.Layer }.Add<Sprite>();
        SetIcon(iconName, sprite);
        return sprite;
    }

    /// <summary>Everything that shows one picture shows the other from now on, and the reverse.</summary>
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

    /// <param name="initialAlpha">Set at once before; -1 begins at what is.</param>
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
