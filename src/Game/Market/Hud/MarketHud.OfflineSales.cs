namespace Shopvane;

/// <summary>What the market earned while nobody watched.</summary>
public partial class MarketHud
{
    private const string OfflineReason = "OfflineSales";
    private const float ToastSeconds = 2f;

    /// <summary>
    /// What Quenna says to who comes back after so many hours, and how many speed seeds she has kept: the first
    /// harvest need not be waited for.
    /// </summary>
    private static readonly (int Hours, string Text, int Seeds)[] Greetings =
    [
        (168, "VBackWeeks", 5), (48, "VBackDays", 2), (20, "VBackDay", 0), (0, "VBackHours", 0),
    ];

    /// <summary>One window is enough for an arrival: today's calendar waits at its button.</summary>
    private static readonly PerRun<bool> isGreeted = new(static () => false);

    /// <summary>Praise that the market has already, so that closing the game loses none, and that the player has not yet seen arrive.</summary>
    private int praiseOnItsWay;

    private static bool IsVisiting => WQGameManager.VisitMode || WQGameManager.VisitModeLoading || isVisitMode;

    /// <param name="away">In seconds.</param>
    public void ShowOffLineSoldCollect(long away = 0)
    {
        var pending = MarketDataManager.Instance!;
        var (praise, coins) = (pending.offline_prise, pending.offline_coins);
        var (_, text, seeds) = Array.Find(Greetings, greeting => away >= greeting.Hours * 3600L);
        if (praise < 1 && away < WQTime.HOUR)
        {
            MarketTools.Notice("VNoOffline", ToastSeconds);
            return;
        }
        (pending.offline_prise, pending.offline_coins) = (0, 0);
        AddPraiseOnItsWay(praise);
        SuperMarketMgr.AddIncome(coins);
        GameCenter.SendPageTypeLog(2, "9", $"离线获{praise}好评", "");
        GameCenter.SendPageTypeLog(2, "9", $"离线收入{coins}金币", "");
        // On their way until the player has seen them: closing the game now loses nothing.
        InventoryHelper.Doobers?.Add("coin", coins, OfflineReason);
        InventoryHelper.AddItem("currency", "speedseed", seeds, "WelcomeBack");
        // Already now: the calendar must not come first.
        isGreeted.Value = true;
        Routines.Run(Owner, Greet());

        IEnumerator Greet()
        {
            // Behind clouds nobody sees it, and who was away during a visit finds at home what it tells.
            while (IsVisiting || LoadingScreen.IsThere || CloudTransition.Instance?.IsPlaying == true)
                yield return null;
            var ui = WQUIManager.Instance!;
            // It would hide what a lesson points at; one that has not begun waits.
            var hasRoom = !ui.AnyOpenDialogs() && MarketGuideManager.IsQuestCompleted(LastLesson) && SuperMarket.Instance is not { IsGuiding: true };
            var dialog = hasRoom ? ui.OpenCustomDialog<MarketOfflineRewards>() : null;
            if (dialog == null)
            {
                isGreeted.Value = false;
                HandOver(praise, coins, true);
                yield break;
            }
            dialog.SetUp(praise, coins, GameText.Of(text, GameRegister.getPlayerName()), seeds, () => HandOver(praise, coins, !dialog.IsLeading));
        }
    }

    /// <summary>Who comes back from the farm finds what the market sold meanwhile.</summary>
    [Callable]
    public void EmptyTill()
    {
        if (!showAllDoober)
            return;
        // It would be told over the menu.
        if (Fold.Current != null)
        {
            Invoke(nameof(EmptyTill), CloudSeconds);
            return;
        }
        var (goods, coins, praise, energy) = MarketShelf.EmptyTill();
        if (coins == 0)
            return;
        if (goods > 1)
            MarketTools.ShowMarketToaster(GameText.Of("VSoldMeanwhile", goods, LocaleFormatter.formatNumber(coins)), 3f);
        SuperMarketMgr.AddIncome(coins);
        AddPraiseOnItsWay(praise);
        if (SuperMarket.CanAddEnergy())
            SuperMarketMgr.AddEnergy(energy, true);
        PayFromTill(praise, coins);
    }

    private void HandOver(int praise, int coins, bool showsEmptyShelf)
    {
        InventoryHelper.Doobers?.Remove("coin", coins, OfflineReason);
        PayFromTill(praise, coins);
        if (showsEmptyShelf && InSupermarket && SuperMarket.Instance is { HasGoods: false })
            MarketWay.ToEmptyShelf.Show();
    }

    private void PayFromTill(int praise, int coins)
    {
        var till = MarketCashier.Instance;
        if (till == null)
        {
            InventoryHelper.AddItem("currency", "coin", coins, OfflineReason);
            ShowPraise(praise);
            return;
        }
        WQEngineNotifications.RaiseSound("sndCoins");
        MarketDoober.Burst(till.Owner.Position, "coin", coins);
        // This only shows where it comes from.
        DooberReward(till.Owner.Position with { Z = -1f }, "market_prise", praise, action: () => ShowPraise(praise)).addInventory = false;
    }

    /// <summary>The market has the praise at once; on the screen it flies from where it was earned.</summary>
    public void EarnPraise(Vector3 from, int praise)
    {
        AddPraiseOnItsWay(praise);
        var pickup = DooberReward(from, "market_prise", praise, action: () => ShowPraise(praise));
        (pickup.staysNear, pickup.addInventory, pickup.customDesc) = (true, false, "");
    }

    private void AddPraiseOnItsWay(int praise)
    {
        praiseOnItsWay += praise;
        SuperMarketMgr.AddPrise(praise, true);
    }

    private void ShowPraise(int arrived)
    {
        praiseOnItsWay -= arrived;
        if (!isVisitMode)
            OnPraiseChange(SuperMarketMgr.Instance.mPrise);
    }
}
