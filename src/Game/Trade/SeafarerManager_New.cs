namespace Shopvane;

/// <summary>Trade over the sea and at friends' stalls. No stall is open yet.</summary>
public static class SeafarerManager_New
{
    /// <summary>Goes to a friend's stall.</summary>
    public static void Request_GetFriend() => OpensLater.Tell("Stalls", "sea-trade");
}
