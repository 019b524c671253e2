namespace Shopvane;

public enum WQQuestEventType
{
    EXPIRING = 0,
    INTRO = 1,
    COMPLETE = 2,
    PROGRESS = 3,
    EXPIRED = 4,
    ACTIVE = 5,
    ADDED = 6,
    NONE = 7,
}
