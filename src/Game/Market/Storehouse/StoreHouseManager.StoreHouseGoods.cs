namespace Shopvane;

public partial class StoreHouseManager
{
    /// <summary>How many of one kind of goods are in the storehouse.</summary>
    public class StoreHouseGoods : SavedRecord
    {
        public int GoodsId;

        public int GoodsCount { get; private set; }

        public MarketGoodConf? GetGoods() => MarketConfManager.instance!.GetGoodDataById(GoodsId);

        /// <summary>Adds goods, or removes them when the count is negative, down to none. Gifts may exceed the room of the storehouse.</summary>
        public void AddCount(int count)
        {
            var delta = Math.Max(-GoodsCount, count);
            GoodsCount += delta;
            OnStoreHouseStorageCountChange?.Invoke(this, delta);
        }

        public override string ToString() => $"{GoodsId}_{GetGoods()?.NameForCureentLanguage()}_{GoodsCount}";

        protected override void Exchange(SavedFields fields)
        {
            GoodsId = fields.Value("GoodsId", GoodsId);
            GoodsCount = Math.Max(0, fields.Value("GoodsCount", GoodsCount));
        }
    }
}
