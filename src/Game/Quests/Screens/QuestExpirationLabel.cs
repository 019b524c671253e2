namespace Shopvane;

/// <summary>How much time is left for a quest with a time limit.</summary>
public class QuestExpirationLabel : Component
{
    public Label Label;
    public string QuestId = "";

    /// <summary>The key suffix of this label's texts, for a quest with several such labels.</summary>
    public string LocSuffix = "";

    private ProtoQuest? quest;

    public override void Start() => Update();

    public override void Update()
    {
        quest ??= WQProtoDatabase.GetDataByTypeAndId<ProtoQuest>(QuestId);
        Label.Owner.Active = quest is { durationSeconds: not 0 };
        if (!Label.Owner.Active)
            return;
        var left = Math.Max(0, (int)WQTime.SecondsUntil(quest!.expires()));
        Label.Text = (left < 1
            ? VLoc.T("Quest", $"{QuestId}_TimerLabelExpired{LocSuffix}")
            : VLoc.T("Quest", $"{QuestId}_TimerLabel{LocSuffix}", new OrderedMap { ["time"] = WQTime.SecondsAsFormattedString(left) })) ?? "";
    }
}
