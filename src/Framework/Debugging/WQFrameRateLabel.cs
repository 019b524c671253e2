using System.Globalization;

namespace Shopvane;

/// <summary>Shows the frames per second.</summary>
public sealed class WQFrameRateLabel : DeveloperLabel
{
    public static WQFrameRateLabel? Instance { get; private set; }

    public bool DrawFrameRate { get; set; }

    protected override float Height => 50f;

    public override void Attached() => Instance = this;

    public override void OnGui(Gui gui)
    {
        if (!DrawFrameRate || Clock.SmoothDelta <= 0f)
            return;
        gui.FontSize = 30f;
        gui.Box(Place, (1f / Clock.SmoothDelta).ToString("0", CultureInfo.InvariantCulture));
    }
}
