namespace Shopvane;

/// <summary>What the player can ask of a friend. Each kind has a waiting time of its own.</summary>
public enum RequestType
{
    Invite = 0,
    PrizeWheel = 1,
    AllianceInvite = 2,
    SendSpeedSeed = 3,
    RequestSpeedSeed = 4,
}
