using QXGame;
using QXNet;

namespace QXFamily;

/// <summary>What is known of the player's family. Pages that show it listen here while they are open.</summary>
public sealed class FamilyInfoMgr : Singleton<FamilyInfoMgr>
{
    private readonly HashSet<int> hasApplies = [];

    public Action<FamilyInfo>? refreshFamilyInfoCallback;
    public Action<IReadOnlyList<FamilyMember>>? openFamilMemberCallback;
    public Action<IReadOnlyList<FamilyTask>>? openTaskCallback;
    public Action<int>? propersityCallback;

    public FamilyInfo mFamilyInfo { get; private set; } = new();

    public FamilyMember mSelf { get; private set; } = new();

    public List<FamilyMember> mFamilyMember { get; } = [];

    /// <summary>The families that could be joined when the server was last asked.</summary>
    public List<FamilyItem> mFamilyItem { get; } = [];

    /// <summary>What the family's skills do for the player. The first of a kind counts.</summary>
    public List<FamilyMateAddition> mMateAdditions { get; } = [];

    /// <summary>What the family does together today.</summary>
    public List<FamilyTask> mFamilyTask { get; } = [];

    public bool HasFamily => mFamilyInfo.name.Length > 0;

    /// <summary>What the player has contributed this week.</summary>
    public int mLocalPropersity
    {
        get => mSelf.prosperity;
        set
        {
            mSelf.prosperity = value;
            propersityCallback?.Invoke(value);
        }
    }

    public void TakeTasks(DataStream reader)
    {
        mFamilyTask.Clear();
        for (int count = reader.ReadByte(); count > 0; count--)
            mFamilyTask.Add(FamilyTask.Read(reader));
        openTaskCallback?.Invoke(mFamilyTask);
    }

    public void TakeFamilies(DataStream reader)
    {
        reader.Skip("hh");
        mFamilyItem.Clear();
        for (int count = reader.ReadByte(); count > 0; count--)
            mFamilyItem.Add(FamilyItem.Read(reader));
    }

    public void TakeMembers(DataStream reader)
    {
        mFamilyMember.Clear();
        for (int count = reader.ReadInt16(); count > 0; count--)
            mFamilyMember.Add(FamilyMember.Read(reader));
        // A member who was sent away leaves room, which the rest of the news tells only later.
        mFamilyInfo.memberAmount = mFamilyMember.Count;
        if (mFamilyMember.Find(static member => member.id == SocialNet.UserID) is { } own)
            mSelf.job = own.job;
        openFamilMemberCallback?.Invoke(mFamilyMember);
    }

    /// <summary>Reports something that the player has done, if the family wants it today and the player may still help.</summary>
    public void Help(int taskType)
    {
        if (mFamilyTask.Exists(task => task.taskType == taskType && task.numPersubmit > 0))
            FamilyHelper.Send(NetProtocols.C_UI_ALLY_TASK_COMMIT, null, null, "b", taskType);
    }

    /// <summary>Takes over news of the player's family. They only name leader and deputies, so other members keep the job that is known.</summary>
    public void RefreshInfo(FamilyInfo info)
    {
        mFamilyInfo = info;
        mSelf.id = SocialNet.UserID;
        if (info.secondLeaders.Contains(SocialNet.UserID))
            mSelf.job = FamilyJob.SECOND;
        else if (info.leaderId == SocialNet.UserID)
            mSelf.job = FamilyJob.LEADER;
        FamilyCreatePanel.Settle(info);
        foreach (var skill in FamilyConfManager.SkillsAt(info.level))
            RefreshMateAddition((SkillFeature)skill.catogory, skill.level, skill.amount);
        refreshFamilyInfoCallback?.Invoke(info);
        // Friends' cards must know who belongs to the family, even if the player never looks at its members.
        if (mFamilyMember.Count != info.memberAmount)
            FmRequest.Send(NetProtocols.C_UI_ALLY_ROLE_LIST_VIEW);
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Adds a skill that the family has got, or its new level.</summary>
    public void RefreshMateAddition(SkillFeature feature, int level, int value)
    {
        if (mMateAdditions.Find(addition => addition.feature == feature) is { } known && known.level <= level)
            (known.level, known.acce_Num) = (level, value);
        else
            mMateAdditions.Add(new FamilyMateAddition(level, feature, value));
    }

    public void SaveHasApplies(int family) => hasApplies.Add(family);

    public bool HasApplied(int family) => hasApplies.Contains(family);

    public void ForgetApplies() => hasApplies.Clear();

    /// <summary>Called when the player has left the family, or had to. Prizes for the family's places are lost.</summary>
    public void QuitOrRemoveFamily()
    {
        ClearInfo();
        RankAward.Remove(RankAward.OfFamilies);
    }

    public void ClearInfo()
    {
        (mFamilyInfo, mSelf) = (new FamilyInfo(), new FamilyMember());
        mFamilyMember.Clear();
        mMateAdditions.Clear();
        mFamilyItem.Clear();
        mFamilyTask.Clear();
        hasApplies.Clear();
    }
}
