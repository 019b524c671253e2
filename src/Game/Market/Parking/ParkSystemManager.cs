namespace Shopvane;

/// <summary>Cars and parking lots. They are not open yet.</summary>
public class ParkSystemManager
{
    public static ParkSystemManager Instance => Made.Value;

    private static readonly PerRun<ParkSystemManager> Made = new(() => new ParkSystemManager());

    /// <summary>Whose market is being visited.</summary>
    public ulong FriendUid;
}
