namespace Shopvane;

/// <summary>Kinds of pop-ups, in the order in which they come. The settings with their limits contain these names.</summary>
public enum WQSpecialEventPriority
{
    MARKETING = 0,
    EXPIRING_QUEST = 1,
    COMPLETE_QUEST = 2,
    NEW_QUEST = 3,
    EXPIRED_QUEST = 4,
}
