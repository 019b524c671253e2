using System.Globalization;

namespace Shopvane;

/// <summary>One message inside a conversation.</summary>
/// <param name="content">Words, a large picture's number, or how many gems lie in a red packet.</param>
public sealed record ChatMsgContent(ulong srcUserId, int type, string content)
{
    /// <summary>Follows the gems in the content of a packet that was opened.</summary>
    internal const string Opened = "#";

    /// <summary>The gems of the largest packet on sale. A larger one must be forged.</summary>
    private const int LargestPacketOnSale = 666;

    public bool IsPacket => type == ChatManager.CHAT_TYPE_RED_PACKET;
    public bool IsOpened => content.EndsWith(Opened, StringComparison.Ordinal);
    public int Gems => IsPacket && int.TryParse(content.AsSpan().TrimEnd('#'), NumberStyles.None, CultureInfo.InvariantCulture, out var gems)
        ? Math.Min(gems, LargestPacketOnSale)
        : 0;
}
