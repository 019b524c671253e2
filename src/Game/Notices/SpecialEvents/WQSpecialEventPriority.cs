namespace Shopvane;

/// <summary>Lower goes first. The settings name their limits after these.</summary>
public enum WQSpecialEventPriority
{
    MARKETING = 0,
    EXPIRING_QUEST = 1,
    COMPLETE_QUEST = 2,
    NEW_QUEST = 3,
    EXPIRED_QUEST = 4,
}
