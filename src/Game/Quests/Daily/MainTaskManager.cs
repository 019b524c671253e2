namespace Shopvane;

/// <summary>How far the player is with the market's main tasks.</summary>
public static class MainTaskManager
{
    public static int GetTaskLevelBykind(int kind) => InventoryHelper.GetFlag("MainTaskLevel" + kind);

    public static void SetTaskLevelBykind(int kind, int level) => InventoryHelper.SetFlag("MainTaskLevel" + kind, level);

    public static void setTaskGoodsJinhuo(int goodsId, int value) => InventoryHelper.SetFlag("getTaskGoodsJinhuo" + goodsId, value);

    public static void setTaskGoodsShangjia(int goodsId, int value) => InventoryHelper.SetFlag("getTaskGoodsShangjia" + goodsId, value);
}
