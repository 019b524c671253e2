namespace Shopvane;

/// <summary>Why something can't be done now, and when it can.</summary>
/// <param name="Words">For who wants to know.</param>
/// <param name="Until">The same for where there is little room: a time, or how far it is.</param>
public sealed record Delay(string Words, string Until)
{
    /// <param name="reason">The end of a text's key.</param>
    public static Delay For(string reason, float seconds)
    {
        var time = WQTime.SecondsAsFormattedString(Math.Max(1, (int)seconds), 2);
        return new Delay(VLoc.T2("Dialogs", "Delay_" + reason, "time", time) ?? "", VLoc.T2("Dialogs", "Delay_In", "time", time) ?? "");
    }
}
