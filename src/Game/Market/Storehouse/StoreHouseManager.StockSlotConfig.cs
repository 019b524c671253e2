namespace Shopvane;

public partial class StoreHouseManager
{
    /// <summary>The price of a place for one more order at a time.</summary>
    public class StockSlotConfig
    {
        public int index;
        public string? unlockItem;
        public int unlockCount;

        public bool isFree => unlockCount < 1;
    }
}
