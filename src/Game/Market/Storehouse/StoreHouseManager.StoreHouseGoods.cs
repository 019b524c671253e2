namespace Shopvane;

public partial class StoreHouseManager
{
    /// <summary>How much of a goods lies in the storehouse.</summary>
    public class StoreHouseGoods : SavedRecord
    {
        public int GoodsId;

        public int GoodsCount { get; private set; }

        public MarketGoodConf? GetGoods() => MarketConfManager.instance!.GetGoodDataById(GoodsId);

        /// <summary>Gifts may fill the storehouse beyond what it holds; nothing falls below zero.</summary>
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
