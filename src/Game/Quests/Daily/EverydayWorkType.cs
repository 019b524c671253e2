namespace Shopvane;

/// <summary>Kinds of daily work. Saved games contain their numbers.</summary>
public enum EverydayWorkType
{
    种植 = 1,
    饲养 = 2,
    生产 = 3,
    好友 = 4,
    钓鱼 = 5,
    挖矿 = 6,
    订单 = 7,
    超市上货 = 8,
    飞机订单 = 9,
    分享 = 10,
    牧场 = 11,
    套牛 = 12,
    家族任务 = 13,
    超级寻宝家 = 14,
    摊位大亨 = 15,
    好友成群 = 16,
    登录游戏 = 17,
    设置热卖 = 18,
    超市双十一 = 19,
    明星任务 = 20,
    清理垃圾 = 21,
    货架升级 = 22,
    技能升级 = 23,
    排行榜 = 24,
    End = 25,
}
