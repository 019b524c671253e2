namespace QXFamily;

/// <summary>One of the gifts that come by themselves, every day or every Monday.</summary>
public class FamilyGift : Component
{
    public FamilyGiftType giftType;
    public Sprite card, icon;
    public Label title, timeLabel;
    public SceneObject positveBtn, negtiveBtn, shine;
    public Sprite[] rewardIcons = [];
    public Label[] rewardAmounts = [];

    private bool IsRanking => giftType == FamilyGiftType.RankingGift;

    public void Show()
    {
        var award = IsRanking ? FamilyGifts.Ranking : null;
        var canTake = IsRanking ? award is not null : FamilyGifts.CanTake(giftType);
        positveBtn.Active = shine.Active = canTake;
        negtiveBtn.Active = !canTake;
        card.SpriteName = canTake ? "card-selected" : "card";
        var job = FamilyInfoMgr.Instance.mSelf.job;
        if (IsRanking)
            title.Text = VLoc.T2("Dialogs", "Family_Place", "place", award?.Rank ?? FamilyInfoMgr.Instance.mFamilyInfo.familyRank) ?? "";
        else if (giftType == FamilyGiftType.WelfareGift)
        {
            title.Text = VLoc.T2("Dialogs", "Family_ForJob", "job", FamilyMemberItem.JobName(job)) ?? "";
            icon.SetSpriteToFit(job < FamilyJob.NORMAL ? FamilyMemberItem.SignOf(job) : "gift-pack-2");
        }
        var items = IsRanking ? new RankAward(RankType.FAMILYLEVEL, award?.Rank ?? FamilyInfoMgr.Instance.mFamilyInfo.familyRank, award?.Message!).Items : FamilyGifts.Of(giftType)?.bonus ?? [];
        for (var i = 0; i < rewardIcons.Length; i++)
        {
            rewardIcons[i].Owner.Active = rewardAmounts[i].Owner.Active = i < items.Count;
            if (i >= items.Count)
                continue;
            rewardIcons[i].SetSpriteToFit(items[i].Icon);
            rewardAmounts[i].Text = LocaleFormatter.formatNumber(items[i].amount);
        }
    }

    public override void Update() => timeLabel.Text = WQTime.SecondsAsFormattedString((int)(IsRanking ? FamilyGifts.UntilMonday : TimeSpan.FromDays(1) - WQTime.getServerTime().TimeOfDay).TotalSeconds, 2);

    [Callable]
    public void OnCollect()
    {
        if (IsRanking)
        {
            if (FamilyGifts.Ranking is { } award)
                WQUIManager.Instance?.OpenCustomDialog<RankAwardPanle>()?.Setup(award);
        }
        else if (FamilyGifts.Take(giftType) is { } gift)
            FamilyGifts.Give(gift, icon.Owner);
        GetInParents<FamilyWelfarerContent>()?.Show();
    }
}
