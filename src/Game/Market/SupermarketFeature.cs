using QXNet;

namespace Shopvane;

/// <summary>What the market adds.</summary>
public sealed class SupermarketFeature : Feature
{
    public override IEnumerable<DeveloperCommand> Commands =>
    [
        new("praise N", "the market's praise level", static words => SetPraiseLevel(DeveloperCommands.Number(words[0]))),
        new("give ITEM [N]", "coin, key, xp, market_energy, or any goods; takes below 0", static words => Give(words[0], words.Length > 1 ? DeveloperCommands.Number(words[1]) : 1)),
        new("rush", "a rush hour begins", static _ => StartRushHour()),
        new("star", "the next star comes", static _ => SendStar()),
    ];

    public override bool Read(ushort module, DataStream reader) =>
        FriendSystemManager.HandleModule(module, reader) || MarketConst.ParkOpen && ParkSystemManager.Instance.HandleModule(module, reader);

    public override bool Answered(uint operation, byte result) =>
        FriendSystemManager.HandleModule(operation, result) || MarketConst.ParkOpen && ParkSystemManager.Instance.HandleModule(operation, result);

    private static void SetPraiseLevel(int level) =>
        SuperMarketMgr.AddPrise(MarketConfManager.instance!.GetPriseDataByPriseLevel(level) - SuperMarketMgr.Instance.mPrise, true);

    private static void Give(string name, int amount)
    {
        var item = DeveloperCommands.Record<ProtoInventoryItem>(name).id!;
        // The market counts these two itself.
        if (item == "market_prise")
            SuperMarketMgr.AddPrise(amount, true);
        else if (item == "market_energy")
            SuperMarketMgr.AddEnergy(amount, true);
        else
            HUD.AdjustCurrency(item, amount);
    }

    private static void StartRushHour()
    {
        if (MarketHud.Instance is not { } hud)
            return;
        hud.energyThumb.Active = true;
        hud.OnThumbClick();
    }

    /// <summary>The next star that is due comes now; one is known from then on.</summary>
    private static void SendStar()
    {
        if (MarketStarNpcManager.Instance is not { } stars)
            return;
        if (!MarketConfManager.instance!.marketStarNpcs.Keys.Any(stars.isNpcUnlocked))
            stars.setNpcUnlock(MarketConfManager.instance.marketStarNpcs.Keys.First());
        if (!stars.getTaskList().taskList.Exists(static visit => visit.isUnlocked && visit.TaskState == StarNpcTaskState.Wait))
            stars.toNextTask();
        if (stars.getTaskList().taskList.Find(static visit => visit.isUnlocked && visit.TaskState == StarNpcTaskState.Wait) is { } next)
            (next.pause, next.leftSeconds) = (false, 0f);
    }
}
