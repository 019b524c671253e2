namespace Shopvane;

/// <summary>Tells that the summer cow is here, and for how long, and leads to her quests.</summary>
public class ValleyCowPanel : DialogMOTD
{
    public Label TimerTimeLabel;

    private ProtoQuest? quest;

    public override void Start() => quest = Find(static quest => quest.runtimeState != ProtoQuestState.Complete);

    public override void Update()
    {
        var left = (int)Math.Max(0, quest?.finishBy.EvaluateOrDefault(0L) - WQTime.CurrentUnix() ?? 0);
        TimerTimeLabel.Text = WQTime.SecondsAsFormattedString(left, 2).Trim();
    }

    public override void OnClick()
    {
        ClosePanel();
        if (quest != null)
            WQQuestManager.Instance?.ShowDialog(quest, null);
    }

    internal static ProtoQuest? Find(Func<ProtoQuest, bool> isIt) =>
        ValleyCowBehavior.Quests.Select(static id => WQQuestManager.Instance?.GetQuest(id)).OfType<ProtoQuest>().FirstOrDefault(isIt);
}
