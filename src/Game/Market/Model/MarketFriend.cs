/*
 * Describes a person in a friend list and sorts such entries by market level, highest first,
 * through CompareTo.
 */
namespace Shopvane;

/// <summary>Somebody in the market's lists of friends, which begin with the biggest market.</summary>
public class MarketFriend : IComparable<MarketFriend>
{
    public bool isNpc;
    public ulong uid;
    public int gender;
    public string name = "";
    public int headIcon;
    public int marketLevel;
    public string questMsg = "";
    public MarketFriendRelation relation;

    /// <summary>
    /// Leaves uid at 0, so this entry also gets the ten extra levels in Rank.
    /// </summary>
    public MarketFriend(string name, int marketLevel)
    {
        this.name = name;
        this.marketLevel = marketLevel;
        relation = MarketFriendRelation.Friend;
    }

    public MarketFriend(bool isNpc, ulong uid, int gender, string name, int headIcon, int marketLevel, string questMsg, MarketFriendRelation relation)
    {
        this.isNpc = isNpc;
        this.uid = uid;
        this.gender = gender;
        this.name = name;
        this.headIcon = headIcon;
        this.marketLevel = marketLevel;
        this.questMsg = questMsg;
        this.relation = relation;
    }

    // Mara, number 0, comes before most other people.
    private int Rank => marketLevel + (uid == 0 ? 10 : 0);

    /// <summary>
    /// Subtracting in this order sorts downwards. With uid 0, level 5 ranks as 15: ahead of a level
    /// 14 market, level with a 15. A null counts as rank 0.
    /// </summary>
    public int CompareTo(MarketFriend? other) => (other?.Rank ?? 0) - Rank;
}
