namespace Shopvane;

/// <summary>What a customer is doing; saved with the market.</summary>
public enum BuyState
{
    Null = 0,
    BuyerGotoBuy = 1,
    BuyerBuy = 2,
    BuyerPay = 3,
    BuyerPayQueue = 4,
    BuyerPayEnd = 5,
    BuyerWander = 6,
    BuyerStroll = 7,
    BuyerGotoShop = 8,
    BuyerShop = 9,
    BuyerShopEnd = 10,
}
