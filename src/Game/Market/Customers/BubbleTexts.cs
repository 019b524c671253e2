namespace Shopvane;

/// <summary>Lines for the speech bubbles of the market, in the player's language.</summary>
public static class BubbleTexts
{
    /// <summary>One of the lines for a speaker and a moment; empty when there is none.</summary>
    public static string Choose(NpcBubbleType speaker, NpcBubbleKey moment) =>
        InPlayersLanguage(MarketConfManager.instance!.GetBubbleContent(speaker, moment));

    /// <summary>Picks the player's language from "Chinese|English|Japanese|Korean". A missing part is replaced by English, and that by Chinese.</summary>
    public static string InPlayersLanguage(string content)
    {
        var parts = content.Split('|');
        var wanted = GameCenter.GameLanguage switch
        {
            SystemLanguage.Chinese => 0,
            SystemLanguage.Japanese => 2,
            SystemLanguage.Korean => 3,
            _ => 1,
        };
        if (wanted < parts.Length)
            return parts[wanted];
        return parts.Length > 1 ? parts[1] : parts[0];
    }
}
