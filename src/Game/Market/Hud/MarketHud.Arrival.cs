namespace Shopvane;

/// <summary>
/// The calendar of gifts and the offer of the day. They open by themselves only when the player arrives, before the first touch: directly after the greeting
/// or, without one, once the loading screen or the clouds are gone. Later, they wait where they can be found. The question about reminders comes in a quiet
/// moment.
/// </summary>
public partial class MarketHud
{
    /// <summary>The day on which the calendar of gifts last opened by itself, and on how many days it has.</summary>
    private const string CalendarDay = "calendar_day", CalendarDays = "calendar_days";

    /// <summary>Who comes once a day finds the calendar each time. On this day, the question about reminders follows it.</summary>
    private const int DayOfQuestion = 3;

    private static bool IsCalendarDue =>
        SignInRecord.LastTime != null && HUD.Instance.Alive() is { IsGiftWaiting: true } && !OnceADay.IsTaken(CalendarDay);

    /// <summary>Whether a window may open: it would hide what a running lesson points at. A lesson that hasn't begun waits for the window.</summary>
    private static bool HasRoom =>
        !WQUIManager.Instance!.AnyOpenDialogs() && MarketGuideManager.IsQuestCompleted(LastLesson) && SuperMarket.Instance is not { IsGuiding: true };

    private IEnumerator SpeakAtArrivals()
    {
        while (true)
        {
            while (IsOutOfSight)
                yield return null;
            if (!isGreetingNext && HasRoom && !Attention.IsElsewhere)
                yield return Speak(isGreeted: false);
            while (!IsOutOfSight)
                yield return null;
        }
    }

    /// <summary>Says what is due, and only then leads the player on.</summary>
    /// <param name="way">To the place that the player has chosen, if any. Others see an arrow to an empty shelf.</param>
    private IEnumerator FollowGreeting(Action? way)
    {
        yield return WindowsClosed();
        // Whoever is already on the way elsewhere hears it there.
        if (!IsOutOfSight)
            yield return Speak(isGreeted: true);
        isGreetingNext = false;
        if (way is not null)
        {
            way();
            yield break;
        }
        // A new level has waited, too, and is told first.
        yield return null;
        while (Attention.IsCovered)
            yield return null;
        ShowEmptyShelf();
    }

    /// <summary>
    /// Opens the calendar of gifts on a new day, as who misses a day loses the row. On other arrivals, a question or an offer may take its place.
    /// </summary>
    private static IEnumerator Speak(bool isGreeted)
    {
        var isNewDay = IsCalendarDue && OnceADay.Take(CalendarDay);
        if (isNewDay)
        {
            Prefs.SetInt(CalendarDays, Prefs.GetInt(CalendarDays) + 1);
            HUD.signIn();
            yield return WindowsClosed();
        }
        // Only a player who has come back knows what reminders would be about.
        var isAsked = isGreeted && (!isNewDay || Prefs.GetInt(CalendarDays) >= DayOfQuestion) && NotificationManager.OfferReminders();
        if (!isAsked && !isNewDay)
            MakeOffer();
        yield return WindowsClosed();
    }

    private static IEnumerator WindowsClosed()
    {
        do
            yield return null;
        while (WQUIManager.Instance is { HasOpenWindow: true });
    }

    private static void MakeOffer()
    {
        if (!OfferOfDay.IsDue)
            return;
        // The farm has other offers than the market.
        if (showAllDoober)
            OpenGiftByChance();
        else
            HUD.openAutoDialog();
    }
}
