namespace Shopvane;

/// <summary>The packs of the welfare window. The praise fund and the pack for newcomers have pages of their own.</summary>
public enum WelfareGiftType
{
    ZuanshiJinbi = 0,
    Zuanshi = 1,
    Cangku = 2,
    Jinbi = 3,
    Youxibi = 4,

    /// <summary>The praise fund.</summary>
    Chengzhang = 5,

    /// <summary>The pack for newcomers.</summary>
    Xinshou = 6,
    Meigui = 7,
    Jingxuan = 8,
}
