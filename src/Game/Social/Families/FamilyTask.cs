using QXNet;

namespace QXFamily;

/// <summary>Something that all members bring together.</summary>
public sealed class FamilyTask
{
    public int taskType;
    public int currentNum;
    public int sumNum;
    public byte numPersubmit;
    public string desc = "";

    public static FamilyTask Read(DataStream reader) => new()
    {
        taskType = reader.ReadByte(),
        currentNum = reader.ReadInt32(),
        sumNum = reader.ReadInt32(),
        numPersubmit = reader.ReadByte(),
        desc = reader.ReadString8(),
    };
}
