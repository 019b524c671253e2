namespace Shopvane;

/// <summary>The ways to find a friend.</summary>
public enum FriendTabName
{
    FindFriendTab = 0,
    NearbyTab = 1,
    QrCodeTab = 2,
    ShakeTab = 3,
}
