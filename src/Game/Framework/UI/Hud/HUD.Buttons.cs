/*
 * Leads from the HUD's buttons to dialogs, to other helpers and to the market. Buttons whose
 * template may be unset go through Open, which announces the feature when there is nothing to show
 * yet. The market button sets isLeaving and hands EnterMarket to the cloud transition; EnterMarket
 * clears the flag, settles the guide's market quest and pushes the market's game state.
 */
namespace Shopvane;

public partial class HUD
{
    /// <summary>
    /// Entering the market is itself what fulfils this quest; EnterMarket looks it up by this name.
    /// </summary>
    private const string MarketQuest = "FTUE_SuperMarket_01";

    public WQDialog? jueseUpDialog;
    public WQDialog? catchCowDialog;
    public WQDialog? OrderboardBonusRewardsDialogTemplate;

    [Callable]
    public void OnSuperMarketClick()
    {
        // Further taps while the clouds close in are ignored; otherwise each would start a
        // transition and push the market again.
        if (isLeaving)
            return;
        isLeaving = true;
        CloudTransition.Cover(EnterMarket);
    }

    [Callable]
    public void OnQuestClick()
    {
        // The guide's arrow icon may be absent. The mission panel opens either way.
        ArrowQuestIcon.instance.Alive()?.OnClick();
        WQUIManager.Instance?.OpenDialogByName("MissionPanel");
    }

    [Callable]
    public void OnFriendsClick() => WQUIManager.Instance?.OpenCustomDialog<Haoyou>();

    [Callable]
    public void OnFamilyClick() => QXFamily.FamilyHelper.TryEnterFamily();

    /// <summary>
    /// Loaded by its path on the tap, not held in a field. If that yields null, Open tells about
    /// the ranking instead.
    /// </summary>
    [Callable]
    public void OnPaimingClick() => Open(WQAssetManager.Load<WQDialog>("family/paihangbang/UI_Rakinglists"), "Ranking", "ranking");

    [Callable]
    public void OnZaziZazuClick() => ZaziZazuManager.OpenZaziZazuDialog();

    [Callable]
    public void OnCompanion() => Open(jueseUpDialog, "Roles", "portrait-hero-woman");

    [Callable]
    public void OpenCatchCowDialog() => Open(catchCowDialog, "CatchCow", "cow-field");

    [Callable]
    public void TaskReward() => Open(OrderboardBonusRewardsDialogTemplate, "OrderBonus", "order-board");

    /// <summary>Makes room for the workshops' window, or takes it back.</summary>
    public static void GotoCrafting(bool yes) => MakeRoom(yes);

    public static void GotoQuestLog(bool yes) => MakeRoom(yes);

    /// <summary>
    /// Calls belong in pairs: true sends the HUD's parts aside, and they stay there until a reset
    /// such as the one false raises.
    /// </summary>
    private static void MakeRoom(bool yes)
    {
        if (yes)
            HUDTween.RaiseTween(HUDTweenType.disperse);
        else
            HUDTween.RaiseReset(HUDTweenType.disperse);
    }

    /// <summary>Opens what a button leads to. Without a template it is still to come, and says so.</summary>
    private static void Open(WQDialog? template, string feature, string picture)
    {
        if (template != null)
            WQUIManager.Instance?.OpenDialog(template);
        else
            OpensLater.Tell(feature, picture);
    }

    private void EnterMarket()
    {
        // Cleared before anything is checked, so that the button works again even if the market's
        // state cannot be pushed.
        isLeaving = false;
        // Only an active quest is completed and takes the player off the rails. If it is missing
        // or in any other state, as on later visits, both are left alone.
        if (WQQuestManager.Instance?.GetQuest(MarketQuest) is { runtimeState: ProtoQuestState.Active } quest)
        {
            WQQuestManager.Instance.CompleteQuest(quest, true);
            FTUEManager.SetOnRails(false);
        }
        HUDTween.RaiseTween(HUDTweenType.disperse);
        // A visit counts only when the push returns a state.
        if (MarketHudState.Instance is { } market && WQGameStateManager.Instance?.PushGameState(market) != null)
            SuperMarketMgr.Instance.mGameTimes++;
    }
}
