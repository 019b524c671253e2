namespace Shopvane;

/// <summary>A neighbour who is part of the game.</summary>
public class PlayerConf
{
    public int uid;
    public int gender;
    public string? name;
    public int headIcon;
    public string? blobData;

    /// <summary>The praise that their market has by now.</summary>
    public int praise;

    public string NameInPlayersLanguage => BubbleTexts.InPlayersLanguage(name ?? "");
}
