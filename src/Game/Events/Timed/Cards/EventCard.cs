namespace Shopvane;

/// <summary>A card about one event: its tent, its host, and a few words whose key begins with the event's id.</summary>
public class EventCard : DialogMOTD
{
    public Label title, text;
    public Sprite tent, host;

    /// <summary>The time that is left. Not on every card.</summary>
    public EventTime? time;

    /// <summary>What follows the event's id in the key of the card's words. A key that begins with "Event_" is used as it is.</summary>
    public string words = "_Intro";

    protected WQEvent? Event { get; private set; }

    public override void Start()
    {
        Event = WQEventManager.Instance?.GetEventById(MotdData?.cardDataProtoId);
        if (Event == null)
            return;
        title.Text = Event.Title;
        text.Text = VLoc.T("Dialogs", words.StartsWith("Event_", StringComparison.Ordinal) ? words : Event.id + words) ?? "";
        tent.SetSpriteToFit(Event.id + "_tent");
        host.SetSpriteToFit(WQProtoDatabase.GetDataByTypeAndId<ProtoHero>(Event.Phases.FirstOrDefault()?.quest?.giverName)?.icon);
        if (time != null)
            time.Setup(Event);
    }
}
