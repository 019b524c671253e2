namespace Shopvane;

/// <summary>Local reminders while the game is closed. None are planned yet.</summary>
public class NotificationManager : Component;
