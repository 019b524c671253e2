namespace QXFamily;

/// <summary>The small notice while a family request is under way. Families are not open yet.</summary>
public class FamilyNetTip : Component
{
    public static FamilyNetTip? instance => null;
}
