namespace Shopvane;

/// <summary>Whether a message is shown, or else why not.</summary>
public enum MessageVisibility
{
    Normal,
    MessageHidden,
    MessageBlocked,
    UserHidden,
    UserBlocked,
}
