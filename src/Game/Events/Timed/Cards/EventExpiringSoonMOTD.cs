namespace Shopvane;

/// <summary>The last day of an event. It leads there.</summary>
public class EventExpiringSoonMOTD : EventCard
{
    public override void OnClick()
    {
        ClosePanel();
        if (Event != null)
            WQEventManager.Instance?.Open(Event);
    }
}
