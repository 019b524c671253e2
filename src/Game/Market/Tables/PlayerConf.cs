namespace Shopvane;

/// <summary>A neighbour who is part of the game.</summary>
public class PlayerConf
{
    public int uid;
    public int gender;
    public string? name;
    public int headIcon;
    public string? blobData;

    public string NameInPlayersLanguage => BubbleTexts.InPlayersLanguage(name ?? "");
}
