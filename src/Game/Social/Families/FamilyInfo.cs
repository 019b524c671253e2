namespace QXFamily;

/// <summary>The player's own family. Without a name the player belongs to none.</summary>
public sealed class FamilyInfo
{
    public int id;
    public string name = "";
    public byte level;
    public int memberAmount, memberAmountLimit;
    public string leaderName = "";
    public ulong leaderId;
    public List<ulong> secondLeaders = [];

    /// <summary>What all members have contributed together.</summary>
    public int prosperity;

    public int familyRank;
    public List<string> familyNews = [];

    public bool HasRoom => memberAmount != memberAmountLimit;
}
