namespace Shopvane;

/// <summary>What one can ask of a friend, each with a rest of its own until the next time.</summary>
public enum RequestType
{
    Invite = 0,
    PrizeWheel = 1,
    AllianceInvite = 2,
    SendSpeedSeed = 3,
    RequestSpeedSeed = 4,
}
