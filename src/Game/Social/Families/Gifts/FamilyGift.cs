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
        var place = award?.Rank ?? FamilyInfoMgr.Instance.mFamilyInfo.familyRank;
        if (IsRanking)
            title.Text = VLoc.T2("Dialogs", "Family_Place", "place", place) ?? "";
        else if (giftType == FamilyGiftType.WelfareGift)
        {
            title.Text = VLoc.T2("Dialogs", "Family_ForJob", "job", FamilyMemberItem.JobName(job)) ?? "";
            icon.SetSpriteToFit(job < FamilyJob.NORMAL ? FamilyMemberItem.SignOf(job) : "gift-pack-2");
        }
        var goods = IsRanking ? new RankAward(RankType.FAMILYLEVEL, place, award?.Message!).Items : FamilyGifts.Of(giftType)?.Goods;
        Prize.ShowAll(goods ?? [], rewardIcons, rewardAmounts);
    }

    public override void Update()
    {
        var left = IsRanking ? FamilyGifts.UntilMonday : TimeSpan.FromDays(1) - WQTime.getServerTime().TimeOfDay;
        timeLabel.Text = WQTime.SecondsAsFormattedString((int)left.TotalSeconds, 2);
    }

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
