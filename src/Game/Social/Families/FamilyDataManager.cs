using QXGame;

namespace QXFamily;

/// <summary>Saves the family with the game, so that its skills count before the server has answered.</summary>
public sealed class FamilyDataManager : SavedComponent
{
    private static FamilyInfoMgr Family => FamilyInfoMgr.Instance;

    /// <summary>The game may have been started over with a save that has no family.</summary>
    public override void Awake() => Family.ClearInfo();

    public override void Start() => WQLevelManager.LevelUp += OnLevelUp;

    public override void OnDestroy() => WQLevelManager.LevelUp -= OnLevelUp;

    protected override void Exchange(SavedFields fields)
    {
        if (!fields.IsReading && !Family.HasFamily || fields.Part("Farm_Family") is not { } saved)
            return;
        var (info, self) = (Family.mFamilyInfo, Family.mSelf);
        // The saved name says id, but has always held the rank.
        info.familyRank = saved.Value("_family_id", info.familyRank);
        info.name = saved.Value("_family_name", info.name);
        info.level = (byte)saved.Value("_family_level", info.level);
        info.leaderName = saved.Value("_family_leaderName", info.leaderName);
        info.memberAmount = saved.Value("_family_memberAmount", info.memberAmount);
        info.memberAmountLimit = saved.Value("_family_amountLimit", info.memberAmountLimit);
        info.prosperity = saved.Value("_family_prosperity", info.prosperity);
        self.job = (FamilyJob)saved.Value("_self_job", (int)self.job, (int)FamilyJob.NORMAL);
        self.prosperity = saved.Value("_self_contribution", self.prosperity);
        // Two skills of a kind would share one saved name. Only the first of them counts anyway.
        fields.Records("Farm_FamilySkill", Family.mMateAdditions, static (skill, _) => $"_Farm_familySkills_{skill.feature}",
            fields.IsReading ? null : [.. Family.mMateAdditions.DistinctBy(static skill => skill.feature)]);
    }

    private static void OnLevelUp(WQLevelManager levels, ProtoLevel level) => FmRequest.Send(
        NetProtocols.C_UI_PLAYER_LEVEL_UP, "whib",
        GameRegister.getPlayerName(), WQLevelManager.CurLevel, IconManager.OwnHeadId, GameRegister.VipLevel);
}
