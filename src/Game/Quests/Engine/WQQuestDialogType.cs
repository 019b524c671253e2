namespace Shopvane;

/// <summary>What a quest's dialog is to tell.</summary>
public enum WQQuestDialogType
{
    INTRO = 0,
    ACTIVE = 1,
    EXPIRING = 2,
    COMPLETE = 3,
    EXPIRED = 4,
}
