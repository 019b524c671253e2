using System.Globalization;

namespace Shopvane;

/// <summary>One of two saved games that the player chooses from.</summary>
public sealed class SavedGameColumn : Component
{
    /// <summary>Colours the experience of the game that has more of it.</summary>
    private const string Greater = "[00AF00]";

    public Label? LastPlayed, Level, XP, Coins, Keys;
    public Slider? XPMeter;
    public WQButtonCallDelegate? ChooseButton;

    /// <summary>Shown behind the game with more experience.</summary>
    public SceneObject? Glow;

    public void Show(CloudSyncInfo info, CloudSyncInfo other, Action choose)
    {
        var xp = info.XP ?? 0;
        var isBetter = xp > (other.XP ?? 0);
        var (within, span) = InLevel(xp);
        LastPlayed.Write(info.LastPlayed is { } moment ? Ago(moment) : VLoc.T("Dialogs", "CloudSyncResolve_NotPlayed"));
        Level.Write(Number(info.Level ?? 1));
        XP.Write((isBetter ? Greater : "") + (span > 0 ? $"{Number(within)}/{Number(span)}" : Number(within)));
        Coins.Write(Number(info.Coins ?? 0));
        Keys.Write(Number(info.Keys ?? 0));
        if (XPMeter != null)
            XPMeter.Value = span > 0 ? (float)within / span : 0f;
        Glow.Show(isBetter);
        if (ChooseButton != null)
            ChooseButton.Clicked += _ => choose();
    }

    private static string? Ago(long moment)
    {
        var elapsed = (int)Math.Clamp(WQTime.CurrentUnix() - moment, 1, int.MaxValue);
        return VLoc.T2("Dialogs", "CloudSyncResolve_LastPlayed", "lastPlayed", WQTime.SecondsAsFormattedString(elapsed, 2));
    }

    /// <summary>The experience gained within the current level, and how much that level takes; 0 at the last one.</summary>
    private static (long Within, long Span) InLevel(long xp)
    {
        ProtoLevel? current = null;
        foreach (var level in WQProtoDatabase.All<ProtoLevel>())
        {
            if (level.xpRequirement > xp)
                return current is null ? (0, 0) : (xp - current.xpRequirement, level.xpRequirement - current.xpRequirement);
            current = level;
        }
        return (current is null ? 0 : xp - current.xpRequirement, 0);
    }

    private static string Number(long number) => number.ToString("N0", CultureInfo.InvariantCulture);
}
