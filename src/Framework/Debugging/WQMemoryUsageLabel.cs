using System.Globalization;

namespace Shopvane;

/// <summary>Shows the current and the highest memory use in a traffic light's colour. Whoever shows the label sets the numbers.</summary>
public sealed class WQMemoryUsageLabel : DeveloperLabel
{
    public float mMemoryUsage;
    public float mMaxMemoryUsage;

    /// <summary>Megabytes from which on the label is yellow instead of green.</summary>
    public float GreenMem = 175f;

    /// <summary>Megabytes from which on the label is red.</summary>
    public float RedMem = 225f;

    public static WQMemoryUsageLabel? Instance { get; private set; }

    public bool DrawLabel => Enabled;

    public string Text => string.Create(CultureInfo.InvariantCulture, $"{mMemoryUsage:0.0}\n{mMaxMemoryUsage:0.0}");

    protected override float Height => 80f;

    private Color LightColor => mMemoryUsage < GreenMem ? Color.Green : mMemoryUsage < RedMem ? Color.Yellow : Color.Red;

    public override void Awake()
    {
        Enabled = false;
        Instance = this;
    }

    public void SetDrawLabel(bool draw) => Enabled = draw;

    public override void OnGui(Gui gui)
    {
        gui.FontSize = 30f;
        gui.Color = LightColor;
        gui.Box(Place, Text);
    }
}
