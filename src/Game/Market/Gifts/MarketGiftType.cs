namespace Shopvane;

public enum MarketGiftType
{
    None = 0,

    /// <summary>The card that gives something every day.</summary>
    Xianjin = 1,

    /// <summary>An offer that stands for some hours.</summary>
    XianShi = 2,
}
