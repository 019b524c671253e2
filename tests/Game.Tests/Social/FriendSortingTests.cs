using QX.Vdk;

namespace Shopvane.SocialTests;

/// <summary>Only the first fifty friends are offered, so their order decides who is seen.</summary>
public sealed class FriendSortingTests
{
    /// <summary>Each friend's name begins with its kind: p for players, o for others. The last numbers are the lengths of the blocks.</summary>
    [Theory]
    [InlineData(30, 100, 0.2f, true, 10, 40, 20, 60)]
    [InlineData(30, 100, 0.2f, false, 40, 10, 20, 60)]
    [InlineData(5, 100, 0.5f, true, 5, 25, 0, 75)]
    [InlineData(100, 3, 7f, true, 50, 0, 50, 3)]
    public void TheFirstPageMixesPlayersAndOtherFriendsByTheGivenRatio(int players, int others, float ratio, bool playersFirst, params int[] blocks)
    {
        List<SocialFriend> friends =
        [
            .. Enumerable.Range(0, players).Select(static i => New("p", i)),
            .. Enumerable.Range(0, others).Select(static i => New("o", i)),
        ];
        var sorted = MFSCustomSorting.SortFriendsWithRatio(friends, ratio, playersFirst, static friend => friend.Name[0] == 'p');
        string[] kinds = playersFirst ? ["p", "o", "p", "o"] : ["o", "p", "p", "o"];
        var expected = new List<string>();
        var next = new Dictionary<string, int> { ["p"] = 0, ["o"] = 0 };
        foreach (var (kind, count) in kinds.Zip(blocks))
            for (var i = 0; i < count; i++)
                expected.Add(kind + next[kind]++);
        Assert.Equal(expected, sorted.Select(static friend => friend.Name));
    }

    private static SocialFriend New(string kind, int number) => new(VDKSNID.QXXorb, kind + number, kind + number);
}
