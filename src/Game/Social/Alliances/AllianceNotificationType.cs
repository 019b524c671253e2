namespace Shopvane;

/// <summary>What an alliance tells somebody about his place in it. The names travel in messages.</summary>
public enum AllianceNotificationType
{
    JoinAccepted,
    JoinDenied,
    Promoted,
    Demoted,
    Kicked,
}
