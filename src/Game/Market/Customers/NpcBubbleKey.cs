namespace Shopvane;

/// <summary>The moment at which somebody in the market says something.</summary>
public enum NpcBubbleKey
{
    EnterGate = 1,
    InPay = 2,
    InPayQueue = 3,
    AfterPay = 4,
    FewGoods = 5,
    ExistGoods = 6,
    UnPay = 7,
    OutWelcome = 8,
    NoGoods = 9,
    FansWelcome = 10,
    RobotRestock = 11,
    RobotSweep = 12,
    BuyerShopEnd = 13,
    BuyerHouse = 14,
}
