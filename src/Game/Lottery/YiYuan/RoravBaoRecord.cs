using QXNet;

namespace Shopvane;

/// <summary>One of the player's tickets after its draw.</summary>
/// <param name="uuid">Names the ticket.</param>
/// <param name="isCollected">What it brings is the player's already.</param>
/// <param name="isWon">It was the one that was drawn.</param>
/// <param name="num">In gems: the prize, or what comes back.</param>
/// <param name="id">Of its pool.</param>
public sealed record RoravBaoRecord(string uuid, bool isCollected, bool isWon, int num, int id)
{
    public static RoravBaoRecord Read(DataStream reader) =>
        new(reader.ReadString16(), reader.ReadByte() != 0, reader.ReadByte() == 1, reader.ReadInt32(), reader.ReadInt32());
}
