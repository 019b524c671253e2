using QXFamily;

namespace Shopvane;

/// <summary>On a friend's farm the player may pick a few coins, and be caught.</summary>
public sealed partial class MoneyTreeScript
{
    private const float WonHeight = 60f;

    /// <summary>The window for a player who was caught.</summary>
    public WQDialog MoneyTreeTipsDialog2;

    /// <summary>Starts the raid. From now on it is too late to weigh the risk, or to turn back.</summary>
    public void TrySteal()
    {
        CanStopSteal = false;
        MoneyTreeStealShadeObject.Alive()?.Get<MoneyTreeStealShadeDialog>()?.raid.Show(false);
        if (state is VashTreeState)
            Steal();
        else
            SocketManager.TrySendWeb(problem => Go(problem, "Try steal: ", Steal));
    }

    public void Steal()
    {
        if (state is VashTreeState own)
        {
            SendRaider(own.Stole());
            return;
        }
        if (state is not { uid: not 0 } tree)
        {
            StopSteal(endTool: false);
            return;
        }
        Send($"logic=TreeSteal&id={SocialNet.UserID}&fid={tree.uid}&toboLvel={JueseDataManager.LevelOf(JueseEnum.toboEr1)}"
            + $"&motionTobo={JueseDataManager.emotionValueTobor}&tnSkin={JueseDataManager.GetBestUnlockRole(JueseEnum.toboEr1).index}", answer =>
        {
            tree.canSteal = false;
            var money = SavedValue.Read(answer, "money", 0);
            if (money > 0)
                MoneyTreeState.ParseTreeJson(answer, tree);
            SendRaider(money, SavedValue.Read(answer, Promised, 0));
        }, isOwnTree: false);
    }

    /// <summary>Sends the raider to the tree. What came of the raid shows when he is there.</summary>
    private void SendRaider(int coins, int promised = 0)
    {
        InventoryHelper.Promise(Coin, Math.Max(0, coins - promised));
        if (coins > 0)
            FamilyInfoMgr.Instance.Help(FamilyTask.Raid);
        WQEngineNotifications.RaiseSound("sndThiefSneak");
        if (MoneyTreeBehavior.Instance is { } raider)
            raider.HeroStart(coins > 0, () => Arrive(coins), StopSteal);
        else
            StopSteal(endTool: false);
    }

    private void Arrive(int coins)
    {
        if (coins > 0)
        {
            Tell(MoneyTreeTipsDialog)?.Setup(2, LocaleFormatter.formatNumber(coins, "number"));
            InventoryHelper.KeepPromise(Coin, coins);
            createDoober(coins, WonHeight);
            return;
        }
        WQEngineNotifications.RaiseSound("sndThiefCaught");
        Tell(MoneyTreeTipsDialog2)?.Setup2(VLoc.T2("Dialogs", "MoneyTree_Fined", "value", LocaleFormatter.formatNumber(-coins)) ?? "");
        if (coins == 0)
            return;
        InventoryHelper.Currency?.DeductInventory([KeyValuePair.Create(Coin, -coins)], Reason);
        WQUIManager.Instance?.FallCoin(Coin, -coins, Crown);
    }

    private bool OnVisitorTap(bool showArrow)
    {
        switch (state)
        {
            case { state: MoneyTreeState.MT_STATE_MATURE } when !NeighborVisitManager.isFriend:
                TellVisitor("MoneyTree_ForFriends");
                return true;
            case { state: MoneyTreeState.MT_STATE_MATURE, canSteal: true }:
                FocusCameraAtMoneyTree(showArrow);
                return true;
            case { state: MoneyTreeState.MT_STATE_MATURE }:
                TellVisitor("MoneyTree_AlreadyPicked");
                return true;
            case { state: MoneyTreeState.MT_STATE_GROWING }:
                TellVisitor("MoneyTree_NotRipe");
                return true;
            case { state: MoneyTreeState.MT_STATE_SEED }:
                TellVisitor("MoneyTree_FriendUnplanted");
                return true;
            default:
                return false;
        }
    }

    /// <summary>Tells a visitor why there is nothing to pick, and then how the tree is doing.</summary>
    private void TellVisitor(string key)
    {
        WQToaster.DismissAllToasters();
        ToasterHelper.ShowInfoToaster(Text(key), NoticeSeconds);
        if (state is not { state: MoneyTreeState.MT_STATE_SEED })
            ShowMoneyTreeInfoToaster();
    }
}
