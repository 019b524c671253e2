namespace Shopvane;

/// <summary>Why something can't be done now, and when it can.</summary>
/// <param name="Words">The reason in full, for a player who wants to know.</param>
/// <param name="Until">The same in short, for where there is little room: a time, or what is missing.</param>
public sealed record Delay(string Words, string Until)
{
    /// <summary>For a reason that is short enough for both.</summary>
    public Delay(string words)
        : this(words, words)
    {
    }

    /// <summary>For something that can be done as soon as the player has these goods.</summary>
    public static Delay Missing(IEnumerable<KeyValuePair<string, int>> goods) =>
        new(VLoc.T2("Dialogs", "Delay_Missing", "goods", Currency.Words(goods)) ?? "");

    /// <summary>Shows the way to something or, in its place, how long it takes until that can be done.</summary>
    /// <param name="isOpen">Whether there is anything left to do.</param>
    public static void Show(SceneObject way, Label words, bool isOpen, Func<Delay?> delay) =>
        words.Owner.GetOrAdd<Delayed>().Show(way, words, isOpen ? delay : null);

    /// <param name="reason">The end of the text's key.</param>
    public static Delay For(string reason, float seconds)
    {
        var time = WQTime.SecondsAsFormattedString(Math.Max(1, (int)seconds), 2);
        return new Delay(VLoc.T2("Dialogs", "Delay_" + reason, "time", time) ?? "", VLoc.T2("Dialogs", "Delay_In", "time", time) ?? "");
    }
}
