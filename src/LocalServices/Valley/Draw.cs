namespace Shopvane.LocalServices;

/// <summary>What a random number is drawn for. Each purpose has its own numbers, so that one result says nothing about another.</summary>
public enum Draw
{
    Home, Asks, Visits, Takes, Likes, Thanks, Seeds, Parcel, Raid, Help, Wants, Tasks,
    Member, Takings, Rival, Packet, Near, Raffle, Stall, Harbour, Hand, Answer, Knock, FamilyPacket,
}
