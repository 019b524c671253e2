namespace Shopvane;

/// <summary>Announces an event that will begin soon.</summary>
public class EventComingSoonPanel : EventCard;
