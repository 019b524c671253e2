namespace QXFamily;

/// <summary>How a family's task is done.</summary>
public enum TaskType
{
    /// <summary>Goods are handed in.</summary>
    COMMON = 0,

    /// <summary>Coins from a friend's money tree.</summary>
    TREE = 1,

    FEED = 2,
    FONDLE = 3,
    NONE = 4,
}
