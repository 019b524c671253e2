namespace QXFamily;

/// <summary>The player's own family. Without a name there is none.</summary>
public sealed class FamilyInfo
{
    public int id;
    public string name = "";
    public byte level;
    public int memberAmount, memberAmountLimit;
    public string leaderName = "";
    public ulong leaderId;
    public List<ulong> secondLeaders = [];

    /// <summary>What all have brought together.</summary>
    public int prosperity;

    public int familyRank;
    public List<string> familyNews = [];

    public bool HasRoom => memberAmount != memberAmountLimit;
}
