namespace QXFamily;

/// <summary>A member's place in the family. The lower it is, the more the member may do.</summary>
public enum FamilyJob
{
    LEADER = 0,
    SECOND = 1,
    ZHANGLAO = 2,
    JINGYING = 3,
    NORMAL = 4,
}
