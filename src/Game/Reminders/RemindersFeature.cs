namespace Shopvane;

/// <summary>What reminders add.</summary>
public sealed class RemindersFeature : Feature
{
    public override void AddManagers(SceneObject managers) => managers.Add<FriendPushes>();

    public override IEnumerable<DeveloperCommand> Commands => [new("reminders", "what would come if the player left now", static _ => ShowReminders())];

    private static void ShowReminders()
    {
        if (NotificationManager.Instance?.Preview() is not { } plan)
            return;
        foreach (var (heading, reminders) in (ReadOnlySpan<(string, List<NotificationItem>)>)[("Planned", plan.Planned), ("Held back", plan.HeldBack)])
        {
            DeveloperCommands.Say($"{heading}: {reminders.Count}");
            foreach (var reminder in reminders)
                DeveloperCommands.Say($"  {WQTime.ToLocalDateTime(reminder.triggerTimeSeconds):g} {reminder.uniqueId}: {reminder.message}");
        }
    }
}
