namespace Shopvane;

/// <summary>What an alliance tells somebody about his place in it. The names are sent in messages, so they must stay as they are.</summary>
public enum AllianceNotificationType
{
    JoinAccepted,
    JoinDenied,
    Promoted,
    Demoted,
    Kicked,
}
