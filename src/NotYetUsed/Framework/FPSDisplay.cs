/*
 * Smooths the frame time in Update and prints it in OnGui as milliseconds and frames per second.
 */
using System.Globalization;

namespace Shopvane;

/// <summary>Shows how long a frame takes, at the top of the screen.</summary>
public class FPSDisplay : Component
{
    private static readonly Color Ink = new(0f, 0f, 0.5f, 1f);

    private float deltaTime;

    /// <summary>
    /// Goes a tenth of the way to the newest frame time: 0.020 s followed by 0.030 s gives 0.021 s.
    /// </summary>
    public override void Update() => deltaTime += (Clock.Delta - deltaTime) * 0.1f;

    public override void OnGui(Gui gui)
    {
        if (deltaTime <= 0f)
            return;
        (gui.FontSize, gui.Color) = (Screen.UnitHeight * 0.03f, Ink);
        var area = new Rect(Screen.UnitWidth / 2f, 0f, Screen.UnitWidth, Screen.UnitHeight * 0.02f);
        gui.Label(area, string.Create(CultureInfo.InvariantCulture, $"{deltaTime * 1000f:0.0} ms ({1f / deltaTime:0.} fps)"));
    }
}
