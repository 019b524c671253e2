namespace Shopvane;

/// <summary>Reminds of an event on its last day, and leads there.</summary>
public class EventExpiringSoonMOTD : EventCard
{
    public override void OnClick()
    {
        ClosePanel();
        if (Event != null)
            WQEventManager.Instance?.Open(Event);
    }
}
