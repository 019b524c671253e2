namespace Shopvane.LocalServices;

/// <summary>How often neighbours do what: "config/valley/rules.json". A feature adds the group that it reads.</summary>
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
    /// <param name="Days">With <paramref name="Levels"/>, the curve that all farms follow: on which day a busy player reaches which
    /// level. The next two are the same for praise.</param>
    /// <param name="ADayAway">How much a day without the player counts.</param>
    public sealed record GrowthRule(float[] Days, float[] Levels, float[] PraiseDays, float[] Praise, float ADayAway);

    public sealed record HomeRule(int ShiftMinutes, int OutOneDayIn);

    /// <param name="AtFirst">The neighbours who are friends from the first day.</param>
    /// <param name="AsksEveryDays">Days between two requests for friendship. Each number holds while there are fewer friends than the one in the same
    /// place of <paramref name="UpToFriends"/>.</param>
    /// <param name="AskedADay">How many neighbours say yes to the player's requests on one day.</param>
    public sealed record FriendsRule(
        ulong[] AtFirst, int Most, int AsksFromLevel, int[] AsksEveryDays, int[] UpToFriends, int AsksAgainAfterDays, int AsksAtMost, int AskedADay);

    public sealed record LikesRule(int ForEachGenerosity, int LevelsForEach);

    public sealed record NearbyRule(int Most, int[] Metres);

    public sealed record VisitsRule(
        int FromLevel, int HoursBetween, int[] Guests, int FieldsEach, int PiecesAField, int RipeFieldsNeeded, float LikeChance, float ThanksChance);

    public sealed record SeedsRule(int[] ADay, int[] FromFriends, int SavedForDaysAway);

    public sealed record ParcelsRule(int FriendsForEach, int Most, int[] Pieces);

    /// <param name="RipeHours">How long a tree must have been ripe before somebody raids it.</param>
    public sealed record TreeRaidsRule(int RipeHours, float Chance);

    public sealed record HelpsRule(int EveryDays);

    /// <param name="Pays">Factor on the price at the order board.</param>
    /// <param name="AtLeast">The fewest coins that a beginner's friends pay. The number grows with the player.</param>
    public sealed record AsksForGoodsRule(int EveryDays, int[] Pieces, float Pays, int AtLeast);

    /// <param name="LettersAtMost">How many letters without a present come at once. Those with one always come.</param>
    public sealed record AwayRule(int LettersAtMost);

    /// <param name="Reach">What part of the player's usual result each rival aims for.</param>
    public sealed record RivalsRule(int Places, int LastResults, float[] Reach, float Luck);

    /// <param name="Target">Hand-ins that each task needs. <paramref name="Done"/> is the range of the part that
    /// neighbours have done before the player looks.</param>
    /// <param name="JoinsIn">How many hand-ins by neighbours follow each one of the player's.</param>
    /// <param name="LevelsBack">Tasks ask first for goods that were unlocked within this many levels.</param>
    /// <param name="OpenUpToLevel">Families up to this level accept at once.</param>
    public sealed record FamiliesRule(
        int TasksADay, int OfThemPlay, int Target, float[] Done, int JoinsIn, int HandInsEach, int[] MemberWeek,
        int LevelsBack, int Room, int LevelsForRoom, int OpenUpToLevel, int[] AcceptsAfterMinutes, int KnocksEveryDays, int InvitesEveryDays);

    public sealed record PacketsRule(int Gems, int Shares, int MaraOnWeekday, int FromHour, int MemberOneDayIn, int OwnBringsShare);

    public sealed record ChatRule(int[] LineEverySeconds, int[] AtNightSeconds, int[] AnswerAfterSeconds, float SecondAnswerChance);

    public sealed record PrivateChatRule(int[] AnswerAfterSeconds, int FirstWordADay);

    /// <param name="AcceptsAfterMinutes">The shortest and the longest time until an alliance accepts somebody who has to ask.</param>
    public sealed record AlliancesRule(
        int[] AcceptsAfterMinutes, int[] AsksForHandsEveryHours, int[] LendsAfterMinutes, int TalksAfterHours,
        int InvitesFromLevel, int InviteEveryDays, int KnocksEveryDays);
}
