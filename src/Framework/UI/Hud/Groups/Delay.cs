namespace Shopvane;

/// <summary>Why something can't be done now, and when it can.</summary>
/// <param name="Words">For who wants to know.</param>
/// <param name="Until">The same for where there is little room: a time, or how far it is.</param>
public sealed record Delay(string Words, string Until)
{
    /// <summary>It can be done as soon as the player has these goods.</summary>
    public static Delay Missing(IEnumerable<KeyValuePair<string, int>> goods)
    {
        var words = VLoc.T2("Dialogs", "Delay_Missing", "goods", Currency.Words(goods)) ?? "";
        return new Delay(words, words);
    }

    /// <summary>The way there, or in its place when it can be done, as long as that takes.</summary>
    /// <param name="isOpen">There is something left to do.</param>
    public static void Show(SceneObject way, Label words, bool isOpen, Func<Delay?> delay) =>
        words.Owner.GetOrAdd<Delayed>().Show(way, words, isOpen ? delay : null);

    /// <param name="reason">The end of a text's key.</param>
    public static Delay For(string reason, float seconds)
    {
        var time = WQTime.SecondsAsFormattedString(Math.Max(1, (int)seconds), 2);
        return new Delay(VLoc.T2("Dialogs", "Delay_" + reason, "time", time) ?? "", VLoc.T2("Dialogs", "Delay_In", "time", time) ?? "");
    }
}
