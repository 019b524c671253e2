using QXNet;

namespace Shopvane;

/// <summary>One of the player's tickets after its draw.</summary>
/// <param name="uuid">The ticket's id.</param>
/// <param name="isCollected">Whether the player already has what it brings.</param>
/// <param name="isWon">Whether it was the ticket that was drawn.</param>
/// <param name="num">The gems that it brings: the prize, or what comes back.</param>
/// <param name="id">The id of its pool.</param>
public sealed record RoravBaoRecord(string uuid, bool isCollected, bool isWon, int num, int id)
{
    public static RoravBaoRecord Read(DataStream reader) =>
        new(reader.ReadString16(), reader.ReadByte() != 0, reader.ReadByte() == 1, reader.ReadInt32(), reader.ReadInt32());
}
