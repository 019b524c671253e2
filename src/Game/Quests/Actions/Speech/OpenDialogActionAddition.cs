namespace Shopvane;

/// <summary>Opens a dialog by its name, on the page that the lesson speaks of.</summary>
public class OpenDialogActionAddition(WQProtoAction data) : OpenDialogAction(data)
{
    private const int Nothing = 0, Robot = 1;

    /// <summary>The robot's tab in that dialog.</summary>
    private const int RobotTab = 3;

    private readonly int dialogCategory = GetInt(data.param3);

    public override void Start()
    {
        if (dialogCategory == Nothing)
            _hasStarted = true;
        else
            base.Start();
    }

    protected override void Open()
    {
        if (WQUIManager.Instance?.OpenDialogByName(Data.param1 ?? "") is { } dialog && dialogCategory == Robot)
            dialog.SendMessage("SetTab", RobotTab);
    }
}
