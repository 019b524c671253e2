namespace Economy;

/// <summary>Why the service writes to a player. The names are stored as they are.</summary>
public enum PlayerMessageType
{
    None,
    GlobalGrant,
    PlayerTransfer,
    PlayerGift,
    ManualAdustment,
    SendMessage,
}
