namespace Shopvane;

public partial class StoreHouseManager
{
    /// <summary>An order on its way.</summary>
    public class StockProgress : SavedRecord
    {
        public int GoodsId;
        public int slotIndex = -1;

        /// <summary>When the goods arrive, in Unix seconds.</summary>
        public long StockEndDateTime;

        /// <summary>How long the order takes in all; 0 for orders from an earlier run of the game.</summary>
        public float StockCostTimeSec;

        /// <summary>The part of the time that had passed when the order was sped up; 1 if it wasn't.</summary>
        public float finishBySpeedUp = 1f;

        /// <summary>Seconds until the goods arrive; 0 or less once they are here.</summary>
        public float StockEndLeftSec
        {
            get => StockEndDateTime - WQTime.CurrentUnix();
            set => StockEndDateTime = WQTime.CurrentUnix() + (long)value;
        }

        /// <summary>How long the truck is on its way, from its start to its return.</summary>
        public int Seconds => StockCostTimeSec > 0f ? (int)StockCostTimeSec : GetGoods() is { } goods ? MarketSkillManager.StockSeconds(goods) : 0;

        /// <summary>How far the order is, from 0 to 1.</summary>
        public float Progress
        {
            get
            {
                var (left, whole) = (StockEndLeftSec, MathF.Max(StockEndLeftSec, Seconds));
                return whole > 0f ? MathF.Min((whole - left) / whole, 1f) : 1f;
            }
        }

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
