namespace Shopvane;

public enum MarketGiftType
{
    None = 0,

    /// <summary>The month card, which gives something every day.</summary>
    Xianjin = 1,

    /// <summary>The limited-time offer, which lasts for some hours.</summary>
    XianShi = 2,
}
