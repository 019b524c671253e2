namespace Shopvane;

/// <summary>One thing to do for an event. A tap on it tells how.</summary>
public class EventProgressCell : Component
{
    public Sprite itemIcon, card;
    public Label progressLabel, title;
    public Slider bar;
    public Sprite barLook;
    public SceneObject tick;
    public WQTooltip toolTipPrefab;

    private ProtoQuestTask? _task;

    public void Setup(ProtoQuestTask task)
    {
        _task = task;
        var isDone = WQQuestManager.CheckTask(task);
        itemIcon.SetSpriteToFit(task.icon);
        title.Text = task.GetQuestTaskDescription(NumberOf(task)) ?? "";
        progressLabel.Text = $"{LocaleFormatter.formatNumber(Math.Min(task.runtimeProgress, task.amount))}/{LocaleFormatter.formatNumber(task.amount)}";
        bar.Value = (float)task.runtimeProgress / task.amount;
        barLook.SpriteName = isDone ? "bar-green" : "bar-blue";
        card.SpriteName = isDone ? "card-selected" : "card";
        tick.Show(isDone);
    }

    [Callable]
    public void OnIconClicked()
    {
        if (_task is { } task)
            WQTooltip.AddTooltip(itemIcon.Owner, toolTipPrefab, task.GetQuestTaskHint(NumberOf(task)) ?? "");
    }

    private static int NumberOf(ProtoQuestTask task) => Array.IndexOf(WQQuestManager.Instance!.GetQuest(task.quest)!.tasks, task) + 1;
}
