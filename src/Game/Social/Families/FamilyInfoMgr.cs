namespace QXFamily;

/// <summary>What the server has told of families in this run. Their screens are not open yet.</summary>
public sealed class FamilyInfoMgr : Singleton<FamilyInfoMgr>
{
    public FamilyInfo mFamilyInfo { get; private set; } = new();

    public FamilyMember mSelf { get; } = new();

    public List<FamilyMember> mFamilyMember { get; } = [];

    /// <summary>What the last search found.</summary>
    public List<FamilyItem> mFamilyItem { get; } = [];

    public List<FamilyTask> mFamilyTask { get; } = [];

    /// <summary>What the player has done for the family.</summary>
    public int mLocalPropersity
    {
        get => mSelf.prosperity;
        set => mSelf.prosperity = value;
    }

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
