namespace Shopvane;

/// <summary>
/// Shows its object only while the rule in a setting holds. Checks that every few seconds while the object is shown, and with each step of a quest.
/// </summary>
public class ToggleActiveByExpression : Component
{
    private const float SecondsBetweenChecks = 3f;

    public string GameSettingsExpressionName = "";

    public override void Start()
    {
        WQEngineNotifications.QuestEvent += OnQuestEvent;
        StartRoutine(CheckNowAndThen());
    }

    public override void OnDestroy() => WQEngineNotifications.QuestEvent -= OnQuestEvent;

    private void OnQuestEvent(string questId, WQQuestEventType eventType) => CheckExpression();

    private IEnumerator CheckNowAndThen()
    {
        while (true)
        {
            CheckExpression();
            yield return Wait.Seconds(SecondsBetweenChecks);
        }
    }

    private void CheckExpression()
    {
        if (WQProtoDatabase.GetSetting(GameSettingsExpressionName)?.expressionValue is { } rule)
            Owner.Active = rule.EvaluateOrDefault(false);
    }
}
