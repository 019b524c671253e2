using System.Globalization;
using System.Text;

namespace Shopvane;

/// <summary>A developer's window that shows how far the current quest or tutorial step is. It can be dragged about.</summary>
public class LocalMonitor : Component
{
    private const string PrefabPath = "ui/quest-monitor";

    /// <summary>The quest in progress; nothing is shown without one.</summary>
    public static ProtoQuest? cur_quest;

    public Label text;
    public bool allowDrag = true;

    public static void Open()
    {
        if (SceneObject.FindFirst<LocalMonitor>() == null && WQUIManager.Instance is { } ui)
            Instantiate(Assets.Load<LocalMonitor>(PrefabPath)!, ui.Owner);
    }

    public override void Update() => text.Text = cur_quest == null ? "" : Describe(cur_quest);

    [Callable]
    public void OnDrag(Vector2 delta)
    {
        if (allowDrag)
            Owner.LocalPosition += new Vector3(delta, 0f);
    }

    public static string Describe(ProtoQuest quest)
    {
        var lines = new StringBuilder();
        if (InventoryHelper.Flags is { } flags)
            lines.AppendLine("状态: " + (flags.GetCount("is_ftue_on_rails") > 0 ? "指引状态" : "非指引状态"));
        lines.AppendLine(" 当前指引id " + quest.id);
        foreach (var task in quest.tasks)
            lines.AppendLine(CultureInfo.InvariantCulture, $"任务: {task.id} 完成过程: {task.runtimeProgress}");
        if (WQProtoDatabase.datas is { } records)
            lines.AppendLine(CultureInfo.InvariantCulture, $" 数据总数: {records.Count}");
        return lines.ToString();
    }
}
