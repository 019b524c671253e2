using System.Globalization;

namespace Shopvane;

/// <summary>A short message that the server brings: from another player, or of its own.</summary>
public sealed record FmMessage(ulong srcId, ulong dstId, byte type, string content)
{
    /// <summary>The sender would like to be the player's friend: name, level, face.</summary>
    public const byte MSG_TYPE_FRIEND = 1;
    public const byte MSG_TYPE_CHAT = 2;
    /// <summary>The sender was at the player's money tree: name, level, face, coins. Below 1 they were caught, and have dropped so many.</summary>
    public const byte MSG_TYPE_MONEY_TREE = 3;
    /// <summary>Text, kind (0 for coins, else gems), amount.</summary>
    public const byte MSG_TYPE_SYSTEM_REWARD = 4;
    /// <summary>The sender would like to belong to the player's family: level, face, name. The next ones about families begin with these three, too.</summary>
    public const byte MSG_TYPE_FAMILY_APPLY = 5;
    /// <summary>Then the family's name and number.</summary>
    public const byte MSG_TYPE_FAMILY_INVITE = 6;
    public const byte MSG_TYPE_FAMILY_SELFEXIT = 7;
    /// <summary>The player belongs to it no more: the family's name.</summary>
    public const byte MSG_TYPE_FAMILY_FORCEEXIT = 8;
    /// <summary>The player has another job: the family's name, the job.</summary>
    public const byte MSG_TYPE_FAMILY_PROMOTION = 9, MSG_TYPE_FAMILY_DEMOTION = 10;

    /// <summary>A contest is over. It tells the <see cref="RankType"/> and the player's place.</summary>
    public const byte MSG_TYPE_RANK = 11;

    /// <summary>Whom the player has invited answers: level, face, name, and 0 for a yes.</summary>
    public const byte MSG_TYPE_FAMILY_INVITE_RESULT = 12;

    private const char SPLIT_CH = '#';

    /// <summary>Something lies in it that the player has not taken yet.</summary>
    public bool HoldsReward => type is MSG_TYPE_SYSTEM_REWARD or MSG_TYPE_RANK;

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
