namespace Shopvane;

public partial class StoreHouseManager
{
    /// <summary>An order on its way.</summary>
    public class StockProgress
    {
        private readonly MarketGoodConf? goods;

        public int slotIndex = -1;
        public readonly int GoodsId;

        /// <summary>Unix seconds.</summary>
        public long StockEndDateTime;

        /// <summary>How long it takes in all; 0 for orders of an earlier run.</summary>
        public float StockCostTimeSec;

        /// <summary>1, or after a speed-up the part that was done by then.</summary>
        public float finishBySpeedUp = 1f;

        public StockProgress(int goodsId)
        {
            GoodsId = goodsId;
            goods = MarketConfManager.instance!.GetGoodDataById(goodsId);
        }

        /// <summary>0 or less once the goods are here.</summary>
        public float StockEndLeftSec
        {
            get => StockEndDateTime - WQTime.CurrentUnix();
            set => StockEndDateTime = WQTime.CurrentUnix() + (long)value;
        }

        public MarketGoodConf? GetGoods() => goods;

        public BlobSaveDictionary SerializeUserBlob() => new()
        {
            { "GoodsId", GoodsId },
            { "slotIndex", slotIndex },
            { "StockEndDateTime", StockEndDateTime },
        };

        public override string ToString() => $"{GoodsId}_{goods?.NameForCureentLanguage()}_{StockEndLeftSec}";
    }
}
