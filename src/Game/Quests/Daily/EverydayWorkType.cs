namespace Shopvane;

/// <summary>Kinds of daily work, as they stand in the saved state.</summary>
public enum EverydayWorkType
{
    生产 = 3,
    订单 = 7,
    超市上货 = 8,
    飞机订单 = 9,
    登录游戏 = 17,
    设置热卖 = 18,
    超市双十一 = 19,
    明星任务 = 20,
    清理垃圾 = 21,
    货架升级 = 22,
    技能升级 = 23,
}
