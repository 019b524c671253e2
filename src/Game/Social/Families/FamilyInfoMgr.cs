namespace QXFamily;

/// <summary>What the server has told of the player's family in this run. The families' screens are not open yet.</summary>
public sealed class FamilyInfoMgr : Singleton<FamilyInfoMgr>
{
    public FamilyInfo mFamilyInfo { get; private set; } = new();

    public FamilyMember mSelf { get; } = new();

    /// <summary>News of the own family. Who is neither leader nor deputy keeps the job that is known.</summary>
    public void RefreshInfo(FamilyInfo info)
    {
        mFamilyInfo = info;
        if (info.secondLeaders.Contains(SocialNet.UserID))
            mSelf.job = FamilyJob.SECOND;
        else if (info.leaderId == SocialNet.UserID)
            mSelf.job = FamilyJob.LEADER;
    }
}
