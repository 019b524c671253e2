namespace Shopvane;

public partial class StoreHouseManager
{
    /// <summary>How much of a goods lies in the storehouse.</summary>
    public class StoreHouseGoods
    {
        private readonly MarketGoodConf? goods;

        public readonly int GoodsId;

        public StoreHouseGoods(int goodsId, int count = 0)
        {
            GoodsId = goodsId;
            GoodsCount = Math.Max(0, count);
            goods = MarketConfManager.instance!.GetGoodDataById(goodsId);
        }

        public int GoodsCount { get; private set; }

        public MarketGoodConf? GetGoods() => goods;

        /// <summary>Gifts may fill the storehouse beyond what it holds; nothing falls below zero.</summary>
        public void AddCount(int count)
        {
            var delta = Math.Max(-GoodsCount, count);
            GoodsCount += delta;
            storageTotalCount = Math.Max(0, storageTotalCount + delta);
            OnStoreHouseStorageCountChange?.Invoke(this, delta);
        }

        public BlobSaveDictionary SerializeUserBlob() => new()
        {
            { "GoodsId", GoodsId },
            { "GoodsCount", GoodsCount },
        };

        public override string ToString() => $"{GoodsId}_{goods?.NameForCureentLanguage()}_{GoodsCount}";
    }
}
