namespace Shopvane;

/// <summary>Waits until the player has answered whether reminders may come.</summary>
public class WaitForNotifPromptClose(WQProtoAction data) : WQProtoActionController(data)
{
    private static bool isOpen;

    public static void SetIsOpen(bool open) => isOpen = open;

    public override void Start()
    {
        _hasStarted = true;
        Update();
    }

    public override void Update() => _isComplete = !isOpen;
}
