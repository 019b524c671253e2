using System.Globalization;

namespace Shopvane;

/// <summary>A short message that the server brings: from another player, or of its own.</summary>
public sealed record FmMessage(ulong srcId, ulong dstId, byte type, string content)
{
    public const byte MSG_TYPE_CHAT = 2;

    /// <summary>A contest is over. It tells the <see cref="RankType"/> and the player's place.</summary>
    public const byte MSG_TYPE_RANK = 11;

    private const char SPLIT_CH = '#';

    /// <summary>Null for a text that is no message.</summary>
    public static FmMessage? Parse(string text) =>
        text.Split(SPLIT_CH, 4) is [var from, var to, var type, var content]
        && ulong.TryParse(from, NumberStyles.None, CultureInfo.InvariantCulture, out var source)
        && ulong.TryParse(to, NumberStyles.None, CultureInfo.InvariantCulture, out var target)
        && byte.TryParse(type, NumberStyles.None, CultureInfo.InvariantCulture, out var kind)
            ? new FmMessage(source, target, kind, content)
            : null;

    /// <summary>One line.</summary>
    public override string ToString() => string.Join(SPLIT_CH, srcId, dstId, type, content.ReplaceLineEndings(" "));
}
