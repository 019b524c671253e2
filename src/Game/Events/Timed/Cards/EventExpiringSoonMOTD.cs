namespace Shopvane;

/// <summary>Reminds of an event on its last day, and leads there.</summary>
public class EventExpiringSoonMOTD : EventCard
{
    public override void Start()
    {
        base.Start();
        // Parts of other events can still be finished in the days after the end.
        if (Event is OfferEvent)
            text.Text = VLoc.T("Dialogs", "Event_LastDay_Orders") ?? "";
    }

    public override void OnClick()
    {
        ClosePanel();
        if (Event != null)
            WQEventManager.Instance?.Open(Event);
    }
}
