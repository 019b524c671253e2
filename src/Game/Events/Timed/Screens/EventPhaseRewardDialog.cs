namespace Shopvane;

/// <summary>Shows the prize of a part that is done, and hands it out with all rewards on the way that weren't taken yet.</summary>
public class EventPhaseRewardDialog : Component, IWQEventUI, IHardwareBackButtonHandler
{
    private const float CoinSeconds = 2.5f;

    public Label title, RewardLabel, RewardDescriptionLabel, buttonLabel;
    public Sprite RewardSprite;

    private ProtoPhase? currentPhase;

    protected WQEvent CurrentEvent { get; private set; }

    public void Setup(WQEvent currentEvent)
    {
        CurrentEvent = currentEvent;
        currentPhase = currentEvent.PhaseToCollect;
        if (currentPhase != null)
            CustomSetup(currentPhase);
        WQSoundManager.Instance?.PlaySoundEvent("sndQuestComplete");
    }

    /// <summary>The back key collects the prize, too.</summary>
    public void OnHardwareBackButtonPressed(ref BackButtonFlags flags)
    {
        OnCompleteButtonClicked();
        flags.BackButtonEnabled = true;
        flags.CloseDialogInEngine = false;
    }

    /// <summary>Collects the prize, but only once. If the event has begun anew while the window was open, it is paid already.</summary>
    [Callable]
    public void OnCompleteButtonClicked()
    {
        var phase = currentPhase;
        currentPhase = null;
        WQUIManager.CloseDialog(Owner);
        if (phase is null || CurrentEvent.PhaseToCollect != phase)
            return;
        CollectPhaseReward(phase, phase.TakeReached(RewardSprite.Owner.Position) ? CoinSeconds : 0f);
        WQEventManager.Instance?.EndEvent(CurrentEvent.id);
    }

    protected virtual void CustomSetup(ProtoPhase phase)
    {
        var number = Array.IndexOf(CurrentEvent.Phases, phase) + 1;
        var isLast = number == CurrentEvent.Phases.Length;
        if (isLast)
            Owner.Add<DialogMusic>().cue = "sndMusicFeast";
        title.Text = isLast ? CurrentEvent.Title : VLoc.T2("Dialogs", "Event_PartDone", "number", number) ?? "";
        ShowPrize(phase);
        RewardDescriptionLabel.Text = isLast
            ? VLoc.T("Dialogs", "Event_Summer_01_Reward_Subheader_Complete") ?? ""
            : VLoc.T2("Dialogs", "Event_NextPart", "number", number + 1) ?? "";
    }

    protected void ShowPrize(ProtoPhase phase)
    {
        var (prize, amount) = CurrentEvent.PrizeOf(phase);
        RewardSprite.SetSpriteToFit(Prize.PictureOf(prize, amount));
        RewardLabel.Text = Prize.TextOf(prize, amount);
        buttonLabel.Text = VLoc.T("Dialogs", Prize.IsForFarm(prize) ? "Event_SetItUp" : "Event_Collect") ?? "";
    }

    private void CollectPhaseReward(ProtoPhase phase, float marketOpenDelay)
    {
        var (prize, amount) = CurrentEvent.PrizeOf(phase);
        // An item's record may hand it out itself.
        if (WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(prize)?.customGrantExpression is { } grant)
            grant.EvaluateOrDefault(false);
        else
            Prizes.Give(prize, amount, "EventPhase", RewardSprite.Owner.Position);
        WQEventManager.Instance?.SetPhaseComplete(phase, shouldGrantRewards: true);
        if (Prize.IsForFarm(prize))
            OpenStore(prize, marketOpenDelay);
    }

    /// <summary>Opens the build store once the coins have flown. In the market nothing can be placed, so the thing waits.</summary>
    private static void OpenStore(string id, float delay)
    {
        if (!OnTheFarm.IsFar)
            WQEventManager.Instance?.StartRoutine(OpenLater(id, delay));
    }

    private static IEnumerator OpenLater(string id, float delay)
    {
        yield return Wait.Seconds(delay);
        Market.OpenDialog(id);
    }
}
