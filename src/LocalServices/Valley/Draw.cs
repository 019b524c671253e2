namespace Shopvane.LocalServices;

/// <summary>What luck is drawn for. Each has a luck of its own, so that one never tells anything about another.</summary>
public enum Draw
{
    Home, Asks, Visits, Takes, Likes, Thanks, Seeds, Parcel, Raid, Help, Wants, Tasks,
    Member, Takings, Rival, Packet, Near, Raffle, Stall, Harbour, Hand, Answer, Knock,
}
