namespace Shopvane;

public partial class StoreHouseManager
{
    /// <summary>How much the storehouse holds at a level, and the price of the next one.</summary>
    public class StorageConfig
    {
        public int level;
        public string? unlockItem;
        public int storage;
        public int unlockCount;

        public bool isFree => unlockCount < 1;
    }
}
