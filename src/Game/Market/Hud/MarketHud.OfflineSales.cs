namespace Shopvane;

/// <summary>Hands over what the market earned while the player was away.</summary>
public partial class MarketHud
{
    private const string OfflineReason = "OfflineSales";
    private const float ToastSeconds = 2f;

    /// <summary>
    /// What Quenna says after an absence of this many hours, in turn, and how many speed seeds she gives, so that the first harvest needs no wait.
    /// </summary>
    private static readonly (int Hours, string[] Texts, int Seeds)[] Greetings =
    [
        (168, ["VBackWeeks"], 5),
        (48, ["VBackDays", "VBackDays2"], 2),
        (20, ["VBackDay", "VBackDay2", "VBackDay3"], 0),
        (0, ["VBackHours", "VBackHours2", "VBackHours3"], 0),
    ];

    /// <summary>Praise that is still on its way to the HUD. The market has it already, so that closing the game loses none.</summary>
    private int praiseOnItsWay;

    /// <summary>Whether the greeting, or what follows it, is still to come. The windows would cover whatever appears in between.</summary>
    private bool isGreetingNext;

    private static bool IsVisiting => WQGameManager.VisitMode || WQGameManager.VisitModeLoading || isVisitMode;

    /// <summary>Whether a greeting has to wait: nobody would see it behind the loading screen or clouds, and a visitor isn't home yet.</summary>
    private static bool IsOutOfSight => IsVisiting || LoadingScreen.IsThere || CloudTransition.IsSeen;

    /// <param name="away">For how many seconds the player was away.</param>
    public void ShowOffLineSoldCollect(long away = 0)
    {
        var pending = MarketDataManager.Instance!;
        var (praise, coins) = (pending.offline_prise, pending.offline_coins);
        var (_, texts, seeds) = Array.Find(Greetings, greeting => away >= greeting.Hours * 3600L);
        if (praise < 1 && away < WQTime.HOUR)
        {
            // After a minute, even full shelves may have sold nothing.
            if (SuperMarket.Instance is { HasGoods: false })
                Routines.Run(Owner, TellOfNoSales());
            return;
        }
        (pending.offline_prise, pending.offline_coins) = (0, 0);
        AddPraiseOnItsWay(praise);
        SuperMarketMgr.AddIncome(coins);
        GameCenter.SendPageTypeLog(2, "9", $"离线获{praise}好评", "");
        GameCenter.SendPageTypeLog(2, "9", $"离线收入{coins}金币", "");
        // The coins count as on their way until the player has seen them, so that closing the game now loses none.
        InventoryHelper.Doobers?.Add("coin", coins, OfflineReason);
        InventoryHelper.AddItem("currency", "speedseed", seeds, "WelcomeBack");
        // Set before the dialog opens, or the calendar could come first.
        isGreetingNext = true;
        Routines.Run(Owner, Greet());

        static IEnumerator TellOfNoSales()
        {
            while (IsOutOfSight)
                yield return null;
            MarketTools.Notice("VNoOffline", ToastSeconds);
        }

        IEnumerator Greet()
        {
            // A quick player may have opened something before the clouds were gone.
            while (IsOutOfSight || WQUIManager.Instance!.AnyOpenDialogs())
                yield return null;
            var dialog = HasRoom ? WQUIManager.Instance!.OpenCustomDialog<MarketOfflineRewards>() : null;
            if (dialog == null)
            {
                isGreetingNext = false;
                HandOver(praise, coins);
                ShowEmptyShelf();
                yield break;
            }
            var words = GameText.Of(GameText.InTurn(texts), GameRegister.getPlayerName());
            dialog.SetUp(praise, coins, words, seeds, () =>
            {
                HandOver(praise, coins);
                Routines.Run(Owner, FollowGreeting(dialog.Way));
            });
        }
    }

    /// <summary>Pays what the market sold while the player was on the farm or on a visit.</summary>
    [Callable]
    public void EmptyTill()
    {
        if (!showAllDoober)
            return;
        // The notice would cover the open menu.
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
            SuperMarketMgr.AddEnergy(energy, excuteCallback: true);
        PayFromTill(praise, coins);
    }

    /// <summary>Gives the market praise at once, and shows it flying up from where it was earned.</summary>
    public void EarnPraise(Vector3 from, int praise)
    {
        AddPraiseOnItsWay(praise);
        var pickup = DooberReward(from, "market_prise", praise, action: () => ShowPraise(praise));
        (pickup.staysNear, pickup.addInventory, pickup.customDesc) = (true, false, "");
    }

    private void HandOver(int praise, int coins)
    {
        InventoryHelper.Doobers?.Remove("coin", coins, OfflineReason);
        if (praise > 0 || coins > 0)
            PayFromTill(praise, coins);
    }

    private void ShowEmptyShelf()
    {
        if (InSupermarket && SuperMarket.Instance is { HasGoods: false })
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
        // The market has this praise already; the doober only shows where it comes from.
        DooberReward(till.Owner.Position with { Z = -1f }, "market_prise", praise, action: () => ShowPraise(praise)).addInventory = false;
    }

    private void AddPraiseOnItsWay(int praise)
    {
        praiseOnItsWay += praise;
        SuperMarketMgr.AddPrise(praise, excuteCallback: true);
    }

    private void ShowPraise(int arrived)
    {
        praiseOnItsWay -= arrived;
        if (!isVisitMode)
            OnPraiseChange(SuperMarketMgr.Instance.mPrise);
    }
}
