namespace Shopvane;

/// <summary>Alliances, friends and timed events.</summary>
public partial class QuestHooks
{
    private void ListenToOthers()
    {
        AllianceManager.AllianceJoin += OnAllianceJoin;
        AllianceManager.AllianceRequestHero += OnAllianceRequestHero;
        SocialManager.SocialEvent += OnSocialEvent;
        RuinBehavior.MasteryUpdated += OnMasteryUpdated;
        EventMerchantComponent.OnBoostActivated += OnBoostActivated;
        EventMerchantComponent.OnEventPointsAdded += OnEventPointsAdded;
    }

    private void LeaveOthers()
    {
        AllianceManager.AllianceJoin -= OnAllianceJoin;
        AllianceManager.AllianceRequestHero -= OnAllianceRequestHero;
        SocialManager.SocialEvent -= OnSocialEvent;
        RuinBehavior.MasteryUpdated -= OnMasteryUpdated;
        EventMerchantComponent.OnBoostActivated -= OnBoostActivated;
        EventMerchantComponent.OnEventPointsAdded -= OnEventPointsAdded;
    }

    private void OnAllianceJoin(string allianceId) => Count(QuestTaskType.JoinAlliance);

    private void OnAllianceRequestHero() => Count(QuestTaskType.RequestFarmHand);

    private void OnSocialEvent(string eventId) => Count(QuestTaskType.SocialEvent, task => task.param.IsOpenOr(eventId));

    private void OnMasteryUpdated(RuinBehavior site) =>
        Count(QuestTaskType.Mastery, task => task.param.IsOpenOr(site.ProtoData?.id) && site.MasteryLevel >= Number(task.subtype));

    private void OnBoostActivated(string boostId) => Count(QuestTaskType.BoostActivated, task => task.param.IsOpenOr(boostId));

    private void OnEventPointsAdded(string eventId, int totalPoints, int addedPoints) =>
        Count(QuestTaskType.EventPointsAdded, task => task.param.IsOpenOr(eventId) && addedPoints >= Number(task.param2));
}
