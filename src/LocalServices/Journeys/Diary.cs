using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Writes down what comes up before the player, and when: windows, words, celebrations and rush hours.</summary>
public sealed class Diary : Component
{
    /// <summary>What opens within this many seconds of a press counts as its result.</summary>
    internal const double AnswerSeconds = 1.2;

    private readonly HashSet<string> shown = [];
    private double begun, lastPress;
    private string taken = "";

    /// <summary>What came up, each with its time and a "+" if the player had just pressed something.</summary>
    public static List<string> Lines { get; } = [];

    /// <summary>Windows that came by themselves while the player was busy, and what they came over.</summary>
    public static List<string> Intrusions { get; } = [];

    public override void Awake()
    {
        begun = Clock.RealTime;
        Intrusions.Clear();
        Lines.Clear();
    }

    public override void Update()
    {
        if (Pointer.WasDown || Keys.WentDown(Key.Escape))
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
        if (MarketStarNpcBuyer.instance.Alive() != null)
            now.Add("star");
        foreach (var one in now.Except(shown))
        {
            Note(one);
            if (taken.Length > 0 && one.StartsWith("window", StringComparison.Ordinal) && Clock.RealTime - lastPress >= AnswerSeconds)
                Intrusions.Add($"{Lines[^1]} over {taken}");
        }
        foreach (var one in shown.Except(now))
            Note("    gone: " + one[..Math.Min(one.Length, 40)]);
        shown.Clear();
        shown.UnionWith(now);
        // What keeps the player busy in this frame, in which the next window may have been decided.
        taken = Attention.AreHandsFull ? "full hands" : Attention.IsScreenTaken ? shown.Count > 0 ? string.Join(", ", shown) : "a star or clouds" : "";
    }

    private void Note(string what)
    {
        var seconds = (int)(Clock.RealTime - begun);
        var isAnswer = Clock.RealTime - lastPress < AnswerSeconds;
        Lines.Add($"{seconds / 60}:{seconds % 60:00}{(isAnswer ? "+" : " ")} {(MarketHud.showAllDoober ? "shop" : "farm")}  {what}");
    }
}
