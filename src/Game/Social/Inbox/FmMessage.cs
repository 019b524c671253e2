using System.Globalization;

namespace Shopvane;

/// <summary>A short message from another player, or from the server itself.</summary>
public sealed record FmMessage(ulong srcId, ulong dstId, byte type, string content)
{
    /// <summary>The sender would like to be the player's friend. Content: name, level, face.</summary>
    public const byte MSG_TYPE_FRIEND = 1;
    public const byte MSG_TYPE_CHAT = 2;
    /// <summary>The sender was at the player's money tree. Content: name, level, face, coins; below 1, the sender was caught and has dropped them.</summary>
    public const byte MSG_TYPE_MONEY_TREE = 3;
    /// <summary>A reward from the game. Content: text, kind (0 for coins, else gems), amount.</summary>
    public const byte MSG_TYPE_SYSTEM_REWARD = 4;
    /// <summary>The sender would like to join the player's family. Content, as for <see cref="MSG_TYPE_FAMILY_SELFEXIT"/>: level, face, name.</summary>
    public const byte MSG_TYPE_FAMILY_APPLY = 5;
    /// <summary>The sender invites the player to a family. Content: level, face, name, the family's name and its number.</summary>
    public const byte MSG_TYPE_FAMILY_INVITE = 6;
    public const byte MSG_TYPE_FAMILY_SELFEXIT = 7;
    /// <summary>The player was removed from a family. Content: its name.</summary>
    public const byte MSG_TYPE_FAMILY_FORCEEXIT = 8;
    /// <summary>The player has another job in the family. Content: the family's name, the job.</summary>
    public const byte MSG_TYPE_FAMILY_PROMOTION = 9, MSG_TYPE_FAMILY_DEMOTION = 10;

    /// <summary>A contest is over. Content: the <see cref="RankType"/> and the player's place.</summary>
    public const byte MSG_TYPE_RANK = 11;

    /// <summary>The sender answers an invitation to the player's family. Content: level, face, name, and 0 for a yes.</summary>
    public const byte MSG_TYPE_FAMILY_INVITE_RESULT = 12;

    private const char SPLIT_CH = '#';

    /// <summary>Whether there is a reward in it that the player hasn't taken yet.</summary>
    public bool HoldsReward => type is MSG_TYPE_SYSTEM_REWARD or MSG_TYPE_RANK;

    /// <summary>Reads a message from its text; null if it is none.</summary>
    public static FmMessage? Parse(string text) =>
        text.Split(SPLIT_CH, 4) is [var from, var to, var type, var content]
        && ulong.TryParse(from, NumberStyles.None, CultureInfo.InvariantCulture, out var source)
        && ulong.TryParse(to, NumberStyles.None, CultureInfo.InvariantCulture, out var target)
        && byte.TryParse(type, NumberStyles.None, CultureInfo.InvariantCulture, out var kind)
            ? new FmMessage(source, target, kind, content)
            : null;

    /// <summary>Writes the message in one line.</summary>
    public override string ToString() => string.Join(SPLIT_CH, srcId, dstId, type, content.ReplaceLineEndings(" "));
}
