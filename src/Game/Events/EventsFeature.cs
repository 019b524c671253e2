namespace Shopvane;

public sealed class EventsFeature : Feature
{
    public override IEnumerable<HudEntry> HudEntries =>
    [
        new FarmPlace(4, "Event", "event-tent", "Dialogs:Hud_Event", "EventTent")
        {
            Place = HudPlace.Farm, Level = 6, Spot = new(60f, 264f),
            IsThere = static () => WQEventManager.IsEventFeatureEnabled, Note = NoteOfEvent, Closed = Next,
            Waiting = static () => Deeds().Count(), Deeds = Deeds,
        },
    ];

    public override void AddManagers(SceneObject managers)
    {
        managers.Add<WQEventManager>();
        managers.Add<EventMerchantComponent>();
    }

    public override void AddFunctions()
    {
        WQEventManager.RegisterFunctions();
        EventMerchantComponent.RegisterFunctions();
    }

    /// <summary>What a past event still owes the player, for the book. The card that closes the event pays it.</summary>
    private static IEnumerable<Deed> Deeds()
    {
        if (WQEventManager.Instance?.FindUnpaid() is { } over)
            yield return new Deed("event_over", "event-tent", over.Title, 1, 1)
            {
                Collect = _ => MotdMainDialog.OpenCustomMotd(MotdCardType.EndOfEvent, over.id),
            };
    }

    /// <summary>The next event and when it begins, as long as none is running or has something left for the player.</summary>
    private static string? Next() =>
        WQEventManager.Instance is { } events && events.GetFirstEvent() is null && events.FindUnpaid() is null && events.GetNextEvent() is { } next
            ? VLoc.T2("Dialogs", "Event_Next", "name", next.Title, "time", next.TimeToStart)
            : null;

    /// <summary>The time that the running event has left, or else the next event. Some events only open at a higher level than the tent.</summary>
    private static string NoteOfEvent()
    {
        if (WQEventManager.Instance is not { } events)
            return "";
        if (events.GetFirstEvent() is { } running)
        {
            if (WQLevelManager.CurLevel < running.data.levelUnlock)
                return VLoc.T2("Dialogs", "EventLocked_LevelRequired", "level", running.data.levelUnlock) ?? "";
            var end = running.IsTimeOver() ? running.collectRewardTimeStamp : running.endTime;
            return VLoc.T2("Dialogs", "Event_Time_Remain", "time", WQTime.TimeLeft(end)) ?? "";
        }
        return events.GetNextEvent() is { } next
            ? VLoc.T2("Dialogs", "Event_NextShort", "name", next.Title, "time", next.TimeToStart) ?? ""
            : "";
    }
}
