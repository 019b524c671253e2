namespace Shopvane;

/// <summary>The time of an exploration: its bubble over the place, the windows that a tap opens, and the price for coming home at once.</summary>
public class FarmSceneFastFinish : FastFinish
{
    private const string ReadyIcon = "1f381";

    private RuinBehavior place = null!;
    private SceneObject? dialog;
    private bool wasReady, wasExploring;

    /// <summary>Raised when heroes are done exploring and their finds wait.</summary>
    public static event Action? FarmSceneReady;

    public void Setup(RuinBehavior ruin)
    {
        (place, YOffset) = (ruin, ruin.FastFinishYOffset);
        IsIdle = (out bool isIdle) => isIdle = !place.IsExploring && !place.IsNews;
        GetTime = (out int duration, out long endTime) =>
            (duration, endTime) = (place.IsExploring ? place.ProtoData?.timeRequiredForCompletionSeconds ?? 0 : 0, place.ExplorationEnd);
        SetupPick(Owner, place.ProtoData?.icon ?? "", TapPick);
    }

    public bool ReadyToCollect() => place.IsExploring && place.SecondsRemainingForExploration < 1;

    /// <summary>Also lets the heroes do something else as soon as they are done.</summary>
    public override void Update()
    {
        HideGuitarPick = dialog != null;
        if (wasExploring != place.IsExploring)
        {
            wasExploring = place.IsExploring;
            RemovePick();
        }
        SetupReadyPick(wasExploring ? ReadyIcon : place.ProtoData?.icon ?? "", null);
        base.Update();
        var isReady = ReadyToCollect();
        if (isReady && !wasReady)
        {
            HeroManager.Instance?.UpdateHeroLocations();
            FarmSceneReady?.Invoke();
        }
        wasReady = isReady;
    }

    /// <summary>Opens the window where the player chooses who goes or, while they are out, sees how long it takes.</summary>
    public void ShowSetupDialog()
    {
        if (dialog != null || ReadyToCollect() || DialogManager.Instance?.OpenCustomDialog<FarmSceneDialog>() is not { } setup)
            return;
        dialog = setup.Owner;
        setup.Setup(place);
    }

    /// <summary>Called for a tap on the bubble and, while somebody is there, on the place itself.</summary>
    public void TapPick()
    {
        if (dialog != null)
            return;
        if (!ReadyToCollect())
        {
            ShowSetupDialog();
            return;
        }
        if (!CheckVault() || DialogManager.Instance?.OpenCustomDialog<FarmSceneCollectDialog>() is not { } collect)
            return;
        dialog = collect.Owner;
        collect.Setup(place, OnFinishCollecting);
    }

    /// <summary>Ends the exploration for gems.</summary>
    public void BuyFastFinish(Action callback) => GemPurchase.Offer(
        GetFastFinishCost(), "speedup_adventures", place.RecordId, "POIFastFinish",
        () => this != null && place.SecondsRemainingForExploration > 0, callback);

    /// <summary>Whether there is room for the finds. A lesson goes on in any case.</summary>
    private bool CheckVault() => Lessons.IsFTUEActive()
        || new DooberBatch { LootTables = { place.LootTableId }, OverflowMode = VaultOverflowMode.Abort }
            .TestDooberAttempt(showDialogsOnFailure: true, HeroManager.Instance?.GetHeroesAtLocation(place.RecordId)) == DooberBatch.Result.Success;

    private void OnFinishCollecting()
    {
        if (this == null || !place.IsExploring)
            return;
        place.FinishExploration();
        WQEngineNotifications.RaiseFastFinish(place.RecordId, "farmscene");
    }
}
