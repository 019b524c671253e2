namespace Shopvane;

/// <summary>Kinds of daily work. Saved games contain their numbers.</summary>
public enum EverydayWorkType
{
    /// <summary>Harvest crops.</summary>
    种植 = 1,

    /// <summary>Collect from animals.</summary>
    饲养 = 2,

    /// <summary>Take goods out of a workshop.</summary>
    生产 = 3,

    /// <summary>Visit friends.</summary>
    好友 = 4,

    /// <summary>Fish. No work uses it.</summary>
    钓鱼 = 5,

    /// <summary>Look into the mine.</summary>
    挖矿 = 6,

    /// <summary>Fill orders on the board.</summary>
    订单 = 7,

    /// <summary>Lay goods on shelves.</summary>
    超市上货 = 8,

    /// <summary>Fill the wholesaler's order.</summary>
    飞机订单 = 9,

    /// <summary>Share a picture.</summary>
    分享 = 10,

    /// <summary>Breed small animals.</summary>
    牧场 = 11,

    /// <summary>Catch the cow.</summary>
    套牛 = 12,

    /// <summary>Do a task of the family. No work uses it.</summary>
    家族任务 = 13,

    /// <summary>Send out explorers.</summary>
    超级寻宝家 = 14,

    /// <summary>Buy at a neighbour's stall.</summary>
    摊位大亨 = 15,

    /// <summary>Find many friends. No work uses it.</summary>
    好友成群 = 16,

    /// <summary>Open the game.</summary>
    登录游戏 = 17,

    /// <summary>Start a hot sale.</summary>
    设置热卖 = 18,

    /// <summary>Hold a rush hour.</summary>
    超市双十一 = 19,

    /// <summary>Give a star what he wants.</summary>
    明星任务 = 20,

    /// <summary>Sweep up litter.</summary>
    清理垃圾 = 21,

    /// <summary>Upgrade a shelf.</summary>
    货架升级 = 22,

    /// <summary>Upgrade a skill.</summary>
    技能升级 = 23,

    /// <summary>Look at the ranking.</summary>
    排行榜 = 24,
    End = 25,
}
