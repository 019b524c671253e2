namespace QXFamily;

/// <summary>The lower, the more a member may do.</summary>
public enum FamilyJob
{
    LEADER = 0,
    SECOND = 1,
    ZHANGLAO = 2,
    JINGYING = 3,
    NORMAL = 4,
}
