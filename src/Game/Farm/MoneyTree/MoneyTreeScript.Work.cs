namespace Shopvane;

/// <summary>Planting a coin, and picking what has grown from it. The server keeps the time.</summary>
public sealed partial class MoneyTreeScript
{
    /// <summary>The field of an answer with the coins that a server on this computer has already noted down as the player's.</summary>
    public const string Promised = "promised";

    private const string Reason = "MoneyTreeScriptCost";

    /// <summary>Saves the price of the coin that the player has planted last, until it is paid.</summary>
    private const string Owed = "MoneyTreeOwed";

    /// <summary>The window that tells what was planted, or won on a raid.</summary>
    public WQDialog MoneyTreeTipsDialog;

    public string HarvestAudio = "";

    /// <summary>Whether a command is on its way to the server. There is only one at a time.</summary>
    private bool httpRequesting;

    private static int SeedPrice => MoneyTreeManager.Instance?.GetConfig(WQLevelManager.CurLevel).seedCoin ?? 0;

    private Vector3 Crown => Owner.Position + new Vector3(0f, crownHeight, 0f);

    public void TrySeed() => SocketManager.TrySendWeb(problem => Go(problem, "TrySeed: ", Seed));

    /// <summary>Picks the coins. A new player's first crop needs no server.</summary>
    public void TryHarvest()
    {
        if (Prefs.GetInt(MoneyTreeManager.FirstCrop) != 1)
            LocalHarvest();
        else
            SocketManager.TrySendWeb(problem => Go(problem, "Try Harvest: ", Harvest));
    }

    public void Seed()
    {
        var price = SeedPrice;
        KeyValuePair<string, int>[] cost = [KeyValuePair.Create(Coin, price)];
        if (InventoryHelper.Currency is not { } purse || state is not { state: MoneyTreeState.MT_STATE_SEED } tree)
            return;
        if (!InventoryHelper.CheckItems(cost, purse))
        {
            StopSteal(endTool: false);
            MissingItems.Check(purse, cost, null);
            return;
        }
        // Saved before the server plants the coin, as its answer may get lost.
        Prefs.SetInt(Owed, price);
        WQGameManager.RequestSaveUserBlob();
        var own = JueseDataManager.LevelOf(JueseEnum.toboDa1);
        Send($"logic=TreePlant&id={SocialNet.UserID}&toboLevel={own}&motion={JueseDataManager.emotionValueToboda}"
            + $"&kelvLevel={JueseDataManager.LevelOf(JueseEnum.KVH1)}&kelvMotion={JueseDataManager.emotionValueKVH}"
            + $"&tbSkin={JueseDataManager.GetBestUnlockRole(JueseEnum.toboDa1).index}"
            + $"&kvhSkin={JueseDataManager.GetBestUnlockRole(JueseEnum.KVH1).index}", answer =>
        {
            MoneyTreeState.ParseTreeJson(answer, tree);
            MoneyTreeManager.Instance?.SaveAll();
            Settle();
            WQUIManager.Instance?.FallCoin(Coin, price, Crown);
            StopSteal(endTool: false);
            Tell(MoneyTreeTipsDialog)?.Setup(1, PlantedText(tree.baseProduct, SavedValue.Read(answer, "rate", 0)));
            WQGameManager.RequestSaveUserBlob();
        });
    }

    /// <summary>Takes the price of the coin that the player has planted, if that is still to be done.</summary>
    internal static void Settle()
    {
        if (Prefs.GetInt(Owed) is not (> 0 and var price))
            return;
        Prefs.DeleteKey(Owed);
        InventoryHelper.Currency?.Remove(Coin, Math.Min(price, InventoryHelper.CountOf(Coin)), Reason);
        WQGameManager.RequestSaveUserBlob();
    }

    public void Harvest()
    {
        var tree = state!;
        Send($"logic=TreeHarvest&id={SocialNet.UserID}", answer =>
        {
            var coins = tree.Left;
            MoneyTreeState.ParseTreeJson(answer, tree);
            InventoryHelper.KeepPromise(Coin, SavedValue.Read(answer, Promised, 0));
            Reap(coins);
        });
    }

    public void LocalHarvest()
    {
        var (tree, coins) = (state!, state!.Left);
        Prefs.SetInt(MoneyTreeManager.FirstCrop, 1);
        Prefs.Save();
        (tree.uid, tree.level, tree.kelvLevel) = (SocialNet.UserID, WQLevelManager.CurLevel, JueseDataManager.LevelOf(JueseEnum.KVH1));
        tree.SetState(MoneyTreeState.MT_STATE_SEED);
        Reap(coins);
    }

    /// <summary>Lets coins leap from the crown and fly to the player's purse.</summary>
    public void createDoober(int money, float uiOffset) =>
        WQUIManager.Instance?.SprayDoobersForResource(Coin, money, 0, Crown, uiOffset);

    private static string PlantedText(int coins, int rate) => rate == 0 ? LocaleFormatter.formatNumber(coins, "number")
        : string.Create(System.Globalization.CultureInfo.InvariantCulture, $"{coins} + {rate / 10f}% ([3E8E2F]{(int)(rate / 10f * coins / 100f)}[-])");

    private void Reap(int coins)
    {
        WQEngineNotifications.RaiseSound("sndWater");
        createDoober(coins, 0f);
        if (HarvestAudio.Length > 0)
            WQEngineNotifications.RaiseSound(HarvestAudio);
        StopSteal(endTool: false);
        WQGameManager.RequestSaveUserBlob();
    }

    private void Go(string problem, string action, Action work)
    {
        if (this == null)
            return;
        if (problem.Length == 0)
        {
            work();
            return;
        }
        QxLog.Info("net", action + problem);
        StopSteal(endTool: false);
        ToasterHelper.ShowInfoToaster(problem);
    }

    /// <summary>Sends a command to the server. If the server refuses, the tree may have changed there, so the game asks for it again.</summary>
    private void Send(string command, Action<OrderedMap> done, bool isOwnTree = true)
    {
        if (httpRequesting)
        {
            StopSteal(endTool: false);
            return;
        }
        httpRequesting = true;
        MoneyTreeManager.Send(command, answer =>
        {
            httpRequesting = false;
            if (this != null)
                done(answer);
        }, isAnswered =>
        {
            httpRequesting = false;
            if (this == null)
                return;
            StopSteal(endTool: false);
            if (isAnswered && isOwnTree)
                MoneyTreeManager.Instance?.LookAgain(TellOffline);
            else if (isAnswered)
                ToasterHelper.ShowInfoToaster(Text("MoneyTree_AlreadyPicked"), NoticeSeconds);
            else
                TellOffline();
        });
    }

    private static void TellOffline() => ToasterHelper.ShowInfoToaster(Text("MoneyTree_Offline"), NoticeSeconds);

    private static MoneyTreeTips? Tell(WQDialog template) => WQUIManager.Instance?.OpenDialog(template)?.Get<MoneyTreeTips>();
}
