using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Writes down what comes up before the player, and when: windows, words, celebrations and rush hours.</summary>
public sealed class Diary : Component
{
    private readonly HashSet<string> shown = [];
    private double begun, lastPress;

    /// <summary>Each with its second and, where the player has just pressed something, a "+".</summary>
    public static List<string> Lines { get; } = [];

    public override void Awake() => begun = Clock.RealTime;

    public override void Update()
    {
        if (Pointer.IsDown)
            lastPress = Clock.RealTime;
        var now = new HashSet<string>();
        if (WQUIManager.Instance is { } ui)
            foreach (var dialog in ui.GetOpenDialogs().Where(static dialog => !dialog.IgnoreOpen && !dialog.IsClosing))
                now.Add("window " + dialog.Owner.Name);
        if (FTUENotifDialog.IsShown)
            now.Add("says   " + FTUENotifDialog.Instance!.SpeakerName.Text + ": " + FTUENotifDialog.Instance.BodyText.Text);
        if (MarketHud.Instance.Alive()?.LevelUpShow is { Owner.ActiveInHierarchy: true })
            now.Add("praise level");
        if (SuperMarket.Instance.Alive() != null && SuperMarket.Mode() == MarketMode.Burst)
            now.Add("rush hour");
        foreach (var one in now.Except(shown))
            Note(one);
        foreach (var one in shown.Except(now))
            Note("    gone: " + one[..Math.Min(one.Length, 40)]);
        shown.Clear();
        shown.UnionWith(now);
    }

    private void Note(string what) => Lines.Add($"{(int)(Clock.RealTime - begun) / 60}:{(int)(Clock.RealTime - begun) % 60:00}{(Clock.RealTime - lastPress < 1.2 ? "+" : " ")} {(MarketHud.showAllDoober ? "shop" : "farm")}  {what}");
}
