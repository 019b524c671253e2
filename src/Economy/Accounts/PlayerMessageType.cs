namespace Economy;

/// <summary>Why the service writes to a player. The names are stored, so they must stay.</summary>
public enum PlayerMessageType
{
    None,
    GlobalGrant,
    PlayerTransfer,
    PlayerGift,
    ManualAdustment,
    SendMessage,
}
