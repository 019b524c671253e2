namespace Shopvane;

public partial class MarketShelf
{
    private const float ClearSeconds = 1f;

    private static WQToaster? answer;

    public Vector3 hotsellQipaoLocalPos = new(50f, -80f, -400f);

    /// <summary>The bubble that tells that this shelf is on hot sale. A tap on it opens the shelf's menu.</summary>
    [Runtime] public SceneObject? cur_HotsellQipao;
    [Runtime] public SceneObject? cur_HotsellEffect;

    /// <summary>Offers a hot sale of what lies on the shelf. There can only be one at a time in the whole market.</summary>
    public void SetHotSell()
    {
        if (shelfOffer!.cur_goodId == -1)
        {
            QuietNotice("ZShelfNoGoods");
            return;
        }
        if (ShelfState() == MarketShelfState.Restock)
        {
            QuietNotice("ZXRestockWait", cur_GoodsConf?.NameForCureentLanguage());
            return;
        }
        if (SuperMarketMgr.Instance.shelfDatas.Find(s => s.state == MarketShelfState.HotSell) is { } running && running.id != shelfOffer.id)
        {
            MarketTools.Notice("ZHotTwo");
            return;
        }
        OpenHotSellItem();
    }

    public void HotsellClick(SceneObject go) => SetHotSell();

    public void ShowHotsellQipao()
    {
        if (shanXingPos == null || cur_HotsellQipao != null || MarketHud.AddHotsellQipao2Shelf(shanXingPos) is not { } bubble)
            return;
        cur_HotsellQipao = bubble;
        bubble.LocalPosition = hotsellQipaoLocalPos;
        ClickListener.Of(bubble).Clicked = HotsellClick;
    }

    public void ShowHotsellEffect()
    {
        if (cur_HotsellEffect == null)
            cur_HotsellEffect = MarketHud.AddHotSellEffect(Owner);
    }

    /// <summary>For the tutorial: sells everything on the shelf, or finishes a running upgrade, at once.</summary>
    public void FTUEClearGoods()
    {
        Destroy(cur_pickWindowSpeedSeed);
        if (ShelfState() == MarketShelfState.Upgrade)
        {
            Upgrade();
            return;
        }
        if (cur_GoodsConf is null || cur_GoodsOffer is not { } record)
            return;
        InventoryHelper.Currency?.Add("coin", cur_GoodsConf.sellPrice * record.remainNum, "");
        TakeOffSale(record);
        RefreshGoodsNum();
    }

    /// <summary>Answers a tap. The answer to an earlier one makes way, as players would take it for this one.</summary>
    internal static void QuietNotice(string key, string? name = null)
    {
        var words = GameText.Of(key, name);
        if (answer.Alive() is { IsLeaving: false } last)
        {
            if (last.Get<InfoToaster>()!.Description == words)
                return;
            last.Dismiss();
        }
        answer = MarketTools.ShowMarketToaster(words, 1.5f);
    }

    private void TakeGoodsBack()
    {
        var record = cur_GoodsOffer!;
        var count = record.remainNum;
        StoreHouseManager.addToStorage(cur_GoodsConf!, count);
        TakeOffSale(record);
        StartRoutine(IenuReduceGoodsOneByOne(count));
    }

    private void TakeOffSale(MarketShelfGoodData record)
    {
        shelfOffer!.state = MarketShelfState.NONE;
        EndHotSale();
        record.sellingPrice = 0;
        shelfOffer.cur_goodId = -1;
        record.remainNum = 0;
    }

    private void EndHotSale()
    {
        Destroy(cur_HotsellQipao);
        Destroy(cur_HotsellEffect);
        cur_HotsellQipao = cur_HotsellEffect = null;
    }

    /// <summary>Shows how the goods leave the shelf one by one. When others are laid there meanwhile, the rest disappears at once.</summary>
    private IEnumerator IenuReduceGoodsOneByOne(int count)
    {
        var capacity = Math.Max(1, cur_GoodsOffer!.totalNum);
        var picture = cur_GoodsConf!;
        for (var left = count - 1; left >= 0; left--)
        {
            yield return Wait.Seconds(ClearSeconds / capacity);
            if (ShelfState() is not (MarketShelfState.NONE or MarketShelfState.Upgrade))
                break;
            ShowGoods(left);
        }
        StoreItemDoober.FlyBack(picture, count, Owner.Position);
    }

    private void OpenHotSellItem()
    {
        MarketNotifications.RaiseClickNewOperation();
        if (shanXingPos == null || MarketHud.AddHotsell2Shelf(shanXingPos) is not { } item)
            return;
        cur_Hotsell = item;
        item.Get<MarketHotSellItem>()?.SetUp(this, MarketConfManager.instance!.GetGoodDataById(shelfOffer!.cur_goodId)!);
        MarketTools.PopUp(item);
    }
}
