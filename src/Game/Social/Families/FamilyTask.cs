using QXNet;

namespace QXFamily;

/// <summary>Something that a family does together today.</summary>
/// <param name="taskType">What is to be done.</param>
/// <param name="currentNum">What all have done so far.</param>
/// <param name="sumNum">What they want to reach.</param>
/// <param name="numPersubmit">How often the player can still help.</param>
/// <param name="desc">The server's words for it.</param>
public sealed record FamilyTask(int taskType, int currentNum, int sumNum, byte numPersubmit, string desc)
{
    /// <summary>Tasks that are done elsewhere in the game: taking coins from a friend's tree, feeding and stroking small animals.</summary>
    public const int Raid = 3, Feed = 10, Stroke = 11;

    public bool IsDone => currentNum >= sumNum;

    public static FamilyTask Read(DataStream reader) =>
        new(reader.ReadByte(), reader.ReadInt32(), reader.ReadInt32(), reader.ReadByte(), reader.ReadString8());
}
