namespace Shopvane;

/// <summary>Messages of the day. There are none yet.</summary>
public class MotdManager : Component;
