namespace Shopvane;

/// <summary>Whether a message may be seen.</summary>
public enum MessageVisibility
{
    Normal,
    MessageHidden,
    MessageBlocked,
    UserHidden,
    UserBlocked,
}
