using System.Numerics;

namespace Shopvane.Engine;

/// <summary>The window's drawing area.</summary>
public static class Screen
{
    /// <summary>The height of every screen in UI units; the width follows the window.</summary>
    public const float UnitHeight = 720f;

    private const string FullScreenKey = "fullscreen";

    private static readonly PerRun<Vector2> PixelSize = new(() => new Vector2(1280f, 720f));

    /// <summary>The player switched to full screen (true) or back to a window (false).</summary>
    public static event Action<bool>? FullScreenChanged;

    public static int Width => (int)PixelSize.Value.X;

    public static int Height => (int)PixelSize.Value.Y;

    public static float Aspect => PixelSize.Value.X / PixelSize.Value.Y;

    public static float UnitWidth => UnitHeight * Aspect;

    /// <summary>How many pixels a UI unit has.</summary>
    public static float PixelsPerUnit => PixelSize.Value.Y / UnitHeight;

    /// <summary>Remembered for the next start.</summary>
    public static bool IsFullScreen
    {
        get => Prefs.GetInt(FullScreenKey) == 1;
        set
        {
            Prefs.SetInt(FullScreenKey, value ? 1 : 0);
            FullScreenChanged?.Invoke(value);
        }
    }

    public static void SetSize(int width, int height) => PixelSize.Value = new Vector2(Math.Max(1, width), Math.Max(1, height));
}
