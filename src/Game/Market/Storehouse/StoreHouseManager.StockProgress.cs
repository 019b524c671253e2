namespace Shopvane;

public partial class StoreHouseManager
{
    /// <summary>An order on its way.</summary>
    public class StockProgress : SavedRecord
    {
        public int GoodsId;
        public int slotIndex = -1;

        /// <summary>Unix seconds.</summary>
        public long StockEndDateTime;

        /// <summary>How long it takes in all; 0 for orders of an earlier run.</summary>
        public float StockCostTimeSec;

        /// <summary>1, or after a speed-up the part that was done by then.</summary>
        public float finishBySpeedUp = 1f;

        /// <summary>0 or less once the goods are here.</summary>
        public float StockEndLeftSec
        {
            get => StockEndDateTime - WQTime.CurrentUnix();
            set => StockEndDateTime = WQTime.CurrentUnix() + (long)value;
        }

        /// <summary>From the truck's start to its return.</summary>
        public int Seconds => StockCostTimeSec > 0f ? (int)StockCostTimeSec : GetGoods() is { } goods ? MarketSkillManager.StockSeconds(goods) : 0;

        public MarketGoodConf? GetGoods() => MarketConfManager.instance!.GetGoodDataById(GoodsId);

        public override string ToString() => $"{GoodsId}_{GetGoods()?.NameForCureentLanguage()}_{StockEndLeftSec}";

        protected override void Exchange(SavedFields fields)
        {
            GoodsId = fields.Value("GoodsId", GoodsId);
            slotIndex = fields.Value("slotIndex", slotIndex, -1);
            StockEndDateTime = fields.Value("StockEndDateTime", StockEndDateTime);
        }
    }
}
