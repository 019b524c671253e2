namespace Shopvane;

/// <summary>Counts what happens with alliances, friends and timed events.</summary>
public partial class QuestHooks
{
    /// <summary>The event that tasks listen for when a star is invited, or when one who was invited earlier comes.</summary>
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

    /// <summary>The invitation alone counts, as the star's visit may take a while.</summary>
    private void OnStarInvited() => Count(QuestTaskType.GenericEvent, static task => task.param == StarInvited);

    private void OnMasteryUpdated(RuinBehavior site) =>
        Count(QuestTaskType.Mastery, task => task.param.IsOpenOr(site.ProtoData?.id) && site.MasteryLevel >= Number(task.subtype));

    private void OnBoostActivated(string boostId) => Count(QuestTaskType.BoostActivated, task => task.param.IsOpenOr(boostId));

    /// <summary>A task with history counts all points of the event, any other counts deliveries that bring enough.</summary>
    private void OnEventPointsAdded(string eventId, int totalPoints, int addedPoints)
    {
        // Earlier versions counted deliveries here, too. The points that are missing come with the next delivery.
        foreach (var task in _questManager!.GetTasksByNotificationType(QuestTaskType.EventPointsAdded))
            if (task.history && task.param == eventId)
                _questManager.AddProgress(task, Math.Max(0, totalPoints - task.runtimeProgress));
        Count(QuestTaskType.EventPointsAdded, task => !task.history && task.param.IsOpenOr(eventId) && addedPoints >= Number(task.param2));
    }
}
