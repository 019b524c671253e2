namespace Shopvane;

/// <summary>Alliances, friends and timed events.</summary>
public partial class QuestHooks
{
    /// <summary>What tasks call it that a star was invited, or came who had been invited before.</summary>
    public const string StarInvited = "StarInvited";

    public const string CustomerServed = "CustomerServed";

    private void ListenToOthers()
    {
        AllianceManager.AllianceJoin += OnAllianceJoin;
        AllianceManager.AllianceRequestHero += OnAllianceRequestHero;
        SocialManager.SocialEvent += OnSocialEvent;
        RuinBehavior.MasteryUpdated += OnMasteryUpdated;
        EventMerchantComponent.OnBoostActivated += OnBoostActivated;
        EventMerchantComponent.OnEventPointsAdded += OnEventPointsAdded;
        MarketStarNpcManager.OnNpcUnlockedEvent += OnStarInvited;
    }

    private void LeaveOthers()
    {
        AllianceManager.AllianceJoin -= OnAllianceJoin;
        AllianceManager.AllianceRequestHero -= OnAllianceRequestHero;
        SocialManager.SocialEvent -= OnSocialEvent;
        RuinBehavior.MasteryUpdated -= OnMasteryUpdated;
        EventMerchantComponent.OnBoostActivated -= OnBoostActivated;
        EventMerchantComponent.OnEventPointsAdded -= OnEventPointsAdded;
        MarketStarNpcManager.OnNpcUnlockedEvent -= OnStarInvited;
    }

    private void OnAllianceJoin(string allianceId) => Count(QuestTaskType.JoinAlliance);

    private void OnAllianceRequestHero() => Count(QuestTaskType.RequestFarmHand);

    private void OnSocialEvent(string eventId) => Count(QuestTaskType.SocialEvent, task => task.param.IsOpenOr(eventId));

    /// <summary>Her visit may take a while.</summary>
    private void OnStarInvited() => Count(QuestTaskType.GenericEvent, static task => task.param == StarInvited);

    private void OnMasteryUpdated(RuinBehavior site) =>
        Count(QuestTaskType.Mastery, task => task.param.IsOpenOr(site.ProtoData?.id) && site.MasteryLevel >= Number(task.subtype));

    private void OnBoostActivated(string boostId) => Count(QuestTaskType.BoostActivated, task => task.param.IsOpenOr(boostId));

    /// <summary>Who asks for the history wants all points of the event, others the deliveries that bring enough.</summary>
    private void OnEventPointsAdded(string eventId, int totalPoints, int addedPoints)
    {
        // Earlier versions counted deliveries here, too: what is missing of the sum comes with the next one.
        foreach (var task in _questManager!.GetTasksByNotificationType(QuestTaskType.EventPointsAdded))
            if (task.history && task.param == eventId)
                _questManager.AddProgress(task, Math.Max(0, totalPoints - task.runtimeProgress));
        Count(QuestTaskType.EventPointsAdded, task => !task.history && task.param.IsOpenOr(eventId) && addedPoints >= Number(task.param2));
    }
}
