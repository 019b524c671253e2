namespace Shopvane;

/// <summary>Tells of an event that is on its way.</summary>
public class EventComingSoonPanel : EventCard;
