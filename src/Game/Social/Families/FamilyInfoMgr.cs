using QXNet;

namespace QXFamily;

/// <summary>What the server has told of the player's family in this run. The families' screens are not open yet.</summary>
public sealed class FamilyInfoMgr : Singleton<FamilyInfoMgr>
{
    public FamilyInfo mFamilyInfo { get; private set; } = new();

    public FamilyMember mSelf { get; } = new();

    /// <summary>What the family's skills do for the player. The first of a kind counts.</summary>
    public List<FamilyMateAddition> mMateAdditions { get; } = [];

    /// <summary>What the family does together today.</summary>
    public List<FamilyTask> mFamilyTask { get; } = [];

    public void TakeTasks(DataStream reader)
    {
        mFamilyTask.Clear();
        for (int count = reader.ReadByte(); count > 0; count--)
            mFamilyTask.Add(FamilyTask.Read(reader));
    }

    /// <summary>The player has done something that counts for the family, if it wants that today and he may still help.</summary>
    public void Help(int taskType)
    {
        if (mFamilyTask.Exists(task => task.taskType == taskType && task.numPersubmit > 0))
            FamilyHelper.SendMsg(NetProtocols.C_UI_ALLY_TASK_COMMIT, null, null, "b", taskType);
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

    /// <summary>A skill is open to the family, or has a new level.</summary>
    public void RefreshMateAddition(SkillFeature feature, int level, int value)
    {
        if (mMateAdditions.Find(addition => addition.feature == feature) is { } known && known.level <= level)
            (known.level, known.acce_Num) = (level, value);
        else
            mMateAdditions.Add(new FamilyMateAddition(level, feature, value));
    }
}
