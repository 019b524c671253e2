namespace Shopvane;

/// <summary>The invitation to an event. A player who accepts it takes part.</summary>
public class EventIntroMOTD : EventCard
{
    public override void OnClick()
    {
        if (Event != null)
        {
            Event.SetEventFtueStarted();
            WQGameManager.RequestSaveUserBlob();
            WQQuestManager.Instance?.ProcessAllQuests();
            WQEventManager.Instance?.Open(Event);
        }
        ClosePanel();
    }
}
