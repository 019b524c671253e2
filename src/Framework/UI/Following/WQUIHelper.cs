namespace Shopvane;

/// <summary>Answers questions about the screen and its texts.</summary>
public static class WQUIHelper
{
    private const float DotsPerInch = 96f;
    private const float SmallestTablet = 6f;

    private static Vector2? nativeResolution;

    /// <summary>The screen as it was when first asked for, in pixels.</summary>
    public static Vector2 NativeResolution
    {
        get => nativeResolution ??= new Vector2(Screen.Width, Screen.Height);
        set => nativeResolution = value;
    }

    public static bool IsTablet => NativeResolution.Length() / DotsPerInch > SmallestTablet;

    public static bool IsLatin(string val) => val.All(static c => c <= '\u00FF');
}
