namespace Shopvane;

/// <summary>A neighbour who is part of the game.</summary>
public class PlayerConf
{
    public int uid;
    public int gender;
    public string? name;
    public int headIcon;
    public string? blobData;

    public static PlayerConf Load(XMLNode node) => new()
    {
        uid = node.Int("uid"),
        gender = node.Int("gender"),
        name = node.Text("name"),
        headIcon = node.Int("headIcon"),
        blobData = node.Text("blobData"),
    };
}
