namespace Shopvane.LocalServices;

/// <summary>What the neighbours do how often: "config/valley/rules.json". A feature adds the group that it reads.</summary>
public sealed record ValleyRules(
    ValleyRules.GrowthRule Growth,
    ValleyRules.HomeRule Home,
    ValleyRules.FriendsRule Friends,
    ValleyRules.LikesRule Likes,
    ValleyRules.NearbyRule Nearby,
    ValleyRules.VisitsRule Visits,
    ValleyRules.SeedsRule Seeds,
    ValleyRules.ParcelsRule Parcels,
    ValleyRules.TreeRaidsRule TreeRaids,
    ValleyRules.HelpsRule Helps,
    ValleyRules.AsksForGoodsRule AsksForGoods,
    ValleyRules.AwayRule Away,
    ValleyRules.RivalsRule Rivals,
    ValleyRules.FamiliesRule Families,
    ValleyRules.PacketsRule Packets,
    ValleyRules.ChatRule Chat,
    ValleyRules.PrivateChatRule PrivateChat,
    ValleyRules.AlliancesRule Alliances)
{
    /// <param name="Days">The road of the levels, and below that of the praise, point by point.</param>
    /// <param name="ADayAway">What a day without the player counts.</param>
    public sealed record GrowthRule(float[] Days, float[] Levels, float[] PraiseDays, float[] Praise, float ADayAway);

    public sealed record HomeRule(int ShiftMinutes, int OutOneDayIn);

    /// <param name="AtFirst">Who is a friend from the first day.</param>
    /// <param name="AsksEveryDays">So often somebody asks, while there are fewer friends than <paramref name="UpToFriends"/>.</param>
    /// <param name="AskedADay">How many say yes to the player on one day.</param>
    public sealed record FriendsRule(
        ulong[] AtFirst, int Most, int AsksFromLevel, int[] AsksEveryDays, int[] UpToFriends, int AsksAgainAfterDays, int AsksAtMost, int AskedADay);

    public sealed record LikesRule(int ForEachGenerosity, int LevelsForEach);

    public sealed record NearbyRule(int Most, int[] Metres);

    public sealed record VisitsRule(
        int FromLevel, int HoursBetween, int[] Guests, int FieldsEach, int PiecesAField, int RipeFieldsNeeded, float LikeChance, float ThanksChance);

    public sealed record SeedsRule(int[] ADay, int[] FromFriends, int SavedForDaysAway);

    public sealed record ParcelsRule(int FriendsForEach, int Most, int[] Pieces);

    /// <param name="RipeHours">So long a tree must have stood ripe.</param>
    public sealed record TreeRaidsRule(int RipeHours, float Chance);

    public sealed record HelpsRule(int EveryDays);

    /// <param name="Pays">In prices of the order board.</param>
    /// <param name="AtLeast">Coins from a beginner's friends; they grow with the player.</param>
    public sealed record AsksForGoodsRule(int EveryDays, int[] Pieces, float Pays, int AtLeast);

    public sealed record AwayRule(int LettersAtMost);

    /// <param name="Reach">What part of the player's usual result each rival wants.</param>
    public sealed record RivalsRule(int[] Lists, int Places, int LastResults, float[] Reach, float Luck);

    /// <param name="Target">What each task of the day asks for, and <paramref name="Done"/> the part that neighbours have done when the player looks.</param>
    /// <param name="JoinsIn">So many follow each hand-in of the player's.</param>
    /// <param name="LevelsBack">Goods of these last levels are asked for.</param>
    /// <param name="OpenUpToLevel">Such families say yes at once.</param>
    public sealed record FamiliesRule(
        int TasksADay, int OfThemPlay, int Target, float[] Done, int JoinsIn, int HandInsEach, int[] MemberWeek,
        int LevelsBack, int Room, int LevelsForRoom, int OpenUpToLevel, int[] AcceptsAfterMinutes, int KnocksEveryDays, int InvitesEveryDays);

    public sealed record PacketsRule(int Gems, int Shares, int MaraOnWeekday, int FromHour, int MemberOneDayIn, int OwnBringsShare);

    public sealed record ChatRule(
        int[] LineEverySeconds, int[] AtNightSeconds, int[] AnswerAfterSeconds, float SecondAnswerChance, float SilentWhenNothingFits);

    public sealed record PrivateChatRule(int[] AnswerAfterSeconds, int FirstWordADay);

    /// <param name="AcceptsAfterMinutes">Who has to be asked answers within these.</param>
    public sealed record AlliancesRule(
        int[] AcceptsAfterMinutes, int[] AsksForHandsEveryHours, int[] LendsAfterMinutes, int TalksAfterHours,
        int InvitesFromLevel, int InviteEveryDays, int KnocksEveryDays);
}
