namespace QXFamily;

/// <summary>The player's own family. Without a name there is none.</summary>
public sealed class FamilyInfo
{
    public string name = "";
    public ulong leaderId;
    public List<ulong> secondLeaders = [];
}
