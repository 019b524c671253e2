namespace QXFamily;

public enum FamilyGiftType
{
    SigninGift = 1,
    WelfareGift = 2,
    RankingGift = 3,
    ConGift = 4,
    ConWeekGift = 5,
    ADConGift = 9,
}
