namespace Shopvane;

public partial class HUD
{
    private const string MarketQuest = "FTUE_SuperMarket_01";

    [Callable]
    public void OnSuperMarketClick()
    {
        if (isLeaving)
            return;
        isLeaving = true;
        CloudTransition.Cover(EnterMarket);
    }

    /// <summary>The workshop that came with the player's level, until he has it.</summary>
    private static string? NewWorkshop =>
        WQProtoDatabase.All<ProtoCustomLevelUpDialog>().FirstOrDefault(static record => record.level == WQLevelManager.CurLevel)?.cameraTarget is { } id
        && WQProtoDatabase.GetDataByTypeAndId<IProtoMarketItem>(id) is ProtoWorkshop && WQPlayer.Instance?.GetInventory("items")?.GetCount(id) is 0 ? id : null;

    [Callable]
    public void OnBuildStoreClick()
    {
        if ((FTUEManager.BuildingOfLesson() ?? NewWorkshop) is { } wanted)
            Market.OpenDialog(wanted);
        else
            WQUIManager.Instance?.OpenCustomDialog<Market>();
    }

    [Callable]
    public void OnMoreCoins() => MarketHud.OfferMore("coin");

    [Callable]
    public void OnMoreGems() => MarketHud.OfferMore(InventoryHelper.HardCurrency);

    [Callable]
    public void OnStorageClick() => WQUIManager.Instance?.OpenCustomDialog<StorageDialog>();

    [Callable]
    public void OnFriendsClick() => WQUIManager.Instance?.OpenCustomDialog<Haoyou>();

    [Callable]
    public void OnFamilyClick() => QXFamily.FamilyHelper.TryEnterFamily();

    [Callable]
    public void OnPaimingClick() => WQUIManager.Instance?.OpenCustomDialog<RanklistPanel>();

    [Callable]
    public void OnZaziZazuClick() => ZaziZazuManager.OpenZaziZazuDialog();

    [Callable]
    public void OnCompanion() => JueseUpDialog.Open(JueseUpDialog.jueseDialog, 43);

    [Callable]
    public void OpenCatchCowDialog() => Open("CatchCow", "CatchCow", "cow-field");

    [Callable]
    public void OnSnakeGame() => WQUIManager.Instance?.OpenSnakeUI();

    /// <summary>Opens what a button leads to. As long as the game has no such dialog, it says that it is still to come.</summary>
    /// <param name="dialog">The class on the dialog's root.</param>
    private static void Open(string dialog, string feature, string picture)
    {
        if (WQUIManager.Instance?.FindDialogWith(dialog) is { } template)
            WQUIManager.Instance.OpenDialog(template);
        else
            OpensLater.Tell(feature, picture);
    }

    private void EnterMarket()
    {
        isLeaving = false;
        if (WQQuestManager.Instance?.GetQuest(MarketQuest) is { runtimeState: ProtoQuestState.Active } quest)
        {
            WQQuestManager.Instance.CompleteQuest(quest, true);
            FTUEManager.SetOnRails(false);
        }
        HUDTween.RaiseTween(HUDTweenType.disperse);
        if (MarketHudState.Instance is { } market && WQGameStateManager.Instance?.PushGameState(market) != null)
            SuperMarketMgr.Instance.mGameTimes++;
    }
}
