using System.Globalization;
using System.Text;

namespace Shopvane;

/// <summary>A developer's window that shows how far the current quest or tutorial step is.</summary>
public class LocalMonitor : Component
{
    public AnchorPos anchor = AnchorPos.Custom;

    /// <summary>The window's place, counted from the anchor.</summary>
    public Rect startRect = new(0f, 0f, 500f, 700f);

    /// <summary>Whether to use the colour. If not, the text is white.</summary>
    public bool updateColor = true;

    public bool allowDrag = true;
    public Color color = Color.White;

    public override void Awake() => Owner.KeepAcrossLoads = true;

    public override void OnGui(Gui gui)
    {
        if (FTUEManager.Latest is not { } quest)
            return;
        gui.Color = updateColor ? color : Color.White;
        var shift = Vector2.Zero;
        if (anchor != AnchorPos.Custom)
            shift = new Vector2((Screen.UnitWidth - startRect.Width) * ((int)anchor / 10), (Screen.UnitHeight - startRect.Height) * ((int)anchor % 10)) * 0.5f;
        var place = startRect with { X = startRect.X + shift.X, Y = startRect.Y + shift.Y };
        if (allowDrag)
            place = gui.Window(nameof(LocalMonitor), place, "", static () => { });
        else
            gui.Box(place);
        gui.Label(place, Describe(quest), TextAlign.Center);
        startRect = place with { X = place.X - shift.X, Y = place.Y - shift.Y };
    }

    private static string Describe(ProtoQuest quest)
    {
        var lines = new StringBuilder();
        if (InventoryHelper.Flags is { } flags)
            lines.AppendLine("状态: " + (flags.GetCount("is_ftue_on_rails") > 0 ? "指引状态" : "非指引状态"));
        lines.AppendLine(" 当前指引id " + quest.id);
        foreach (var action in quest.onStartActionSequence?.Actions ?? [])
            lines.AppendLine(CultureInfo.InvariantCulture, $"{action.Data.actionType} {action.Data.param1} 开始: {action.HasStarted} 完成: {action.IsComplete()}");
        foreach (var task in quest.tasks)
            lines.AppendLine(CultureInfo.InvariantCulture, $"任务: {task.id} 完成过程: {task.runtimeProgress}");
        if (WQProtoDatabase.datas is { } records)
            lines.AppendLine(CultureInfo.InvariantCulture, $" 数据总数: {records.Count}");
        return lines.ToString();
    }
}
