namespace QXFamily;

public sealed class FamilyMember
{
    public FamilyJob job = FamilyJob.NORMAL;
}
