namespace Shopvane;

/// <summary>Reminders, and messages to friends.</summary>
public sealed class RemindersFeature : Feature
{
    public override IEnumerable<DeveloperCommand> Commands =>
    [
        new("reminders", "what would come if the player left now, what became of them the last time, and why", static _ => ShowReminders()),
    ];

    public override void AddManagers(SceneObject managers) => managers.Add<FriendPushes>();

    private static void ShowReminders()
    {
        if (NotificationManager.Instance?.Preview() is not { } plan)
            return;
        Show("Now", plan.Record);
        Show("The last time", NotificationManager.Instance.Record);

        static void Show(string heading, LocalNotifDebugDialogDataTracker record)
        {
            DeveloperCommands.Say(heading);
            foreach (var line in record.GetDialogText().Split('\n', StringSplitOptions.RemoveEmptyEntries))
                DeveloperCommands.Say("  " + line);
        }
    }
}
