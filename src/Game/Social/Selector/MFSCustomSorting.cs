using QX.Vdk;

namespace Shopvane;

/// <summary>Sorts the friends who are offered. An experiment chooses the order for each occasion, and only the first fifty are seen.</summary>
public static class MFSCustomSorting
{
    private const int Page = 50;

    public static List<SocialFriend> SortForAllianceInvite(List<SocialFriend> friends) => Sort(friends, "shop_customfbmfs_sorting_invite_coop", PlaysThis);

    public static List<SocialFriend> SortForSpeedSeed(List<SocialFriend> friends) => Sort(friends, "shop_customfbmfs_sorting_gifting", PlaysThis);

    /// <summary>Sorts friends who don't play this game. Those who play the one with the orchard come before others.</summary>
    public static List<SocialFriend> SortForInstallInvite(List<SocialFriend> friends) =>
        Sort(friends, "shop_customfbmfs_sorting_invite_friends", static friend => Traits(friend).PlayedApps.Contains(QXApps.orchard), sortsByTime: false);

    /// <summary>Fills the first page with players up to this share, and with others. Places that one of the groups can't fill go to whoever is left.</summary>
    public static List<SocialFriend> SortFriendsWithRatio(List<SocialFriend> friends, float ratio, bool playersFirst, Func<SocialFriend, bool> isPlayer)
    {
        var (players, others) = (friends.FindAll(friend => isPlayer(friend)), friends.FindAll(friend => !isPlayer(friend)));
        ratio = Math.Clamp(ratio, 0f, 1f);
        var (first, second) = (Quota(players, ratio), Quota(others, 1f - ratio));
        return [.. playersFirst ? first.Concat(second) : second.Concat(first), .. players.Skip(first.Count), .. others.Skip(second.Count)];

        static List<SocialFriend> Quota(List<SocialFriend> group, float part) => [.. group.Take((int)MathF.Round(part * Page))];
    }

    private static List<SocialFriend> Sort(List<SocialFriend> friends, string experiment, Func<SocialFriend, bool> isPlayer, bool sortsByTime = true)
    {
        return ExperimentManager.GetExperimentVariant(experiment) switch
        {
            0 or 1 => By(static friend => -Number(Traits(friend).installLiklihood)),
            2 => By(static friend => Number(Traits(friend).churnLiklihood)),
            3 => SortFriendsWithRatio(friends, 0.2f, playersFirst: false, isPlayer),
            4 => SortFriendsWithRatio(friends, 0.2f, playersFirst: true, isPlayer),
            5 => SortFriendsWithRatio(friends, 0.5f, playersFirst: true, isPlayer),
            6 when sortsByTime => By(static friend => -Traits(friend).lastPlayTimeStamp),
            _ => friends,
        };

        List<SocialFriend> By(Func<SocialFriend, double> score) => [.. friends.OrderBy(score).ThenByDescending(isPlayer)];
    }

    /// <summary>Replaces a score that is no number, which would upset the order.</summary>
    private static double Number(float score) => float.IsNaN(score) ? 0.0 : score;

    private static bool PlaysThis(SocialFriend friend) => friend.PlayerId.Length > 0;

    private static FriendTraits Traits(SocialFriend friend) => SocialManager.TraitsOf(friend);
}
