namespace QXFamily;

/// <summary>The player's own family. Without a name there is none.</summary>
public sealed class FamilyInfo
{
    public int id;
    public string name = "";
    public byte level;
    public int memberAmount;
    public string leaderName = "";
    public int prosperity;
    public List<string> familyNews = [];

    /// <summary>Its place among all families.</summary>
    public int familyRank;

    public int memberAmountLimit;
    public ulong leaderId;
    public List<ulong> secondLeaders = [];
}
