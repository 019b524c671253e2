namespace Shopvane;

/// <summary>A card that tells of one event: its tent, who invites, and a few words that begin with the event's id.</summary>
public class EventCard : DialogMOTD
{
    public Label title, text;
    public Sprite tent, host;

    /// <summary>Not on every card.</summary>
    public EventTime? time;

    /// <summary>What follows the event's id in the key of the card's words; one that begins with "Event_" is the same for all.</summary>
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
