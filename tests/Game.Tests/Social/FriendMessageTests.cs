using System.Globalization;
using Shopvane.LocalServices;

namespace Shopvane.SocialTests;

/// <summary>Likes and seeds that players send each other through the storage service.</summary>
[Trait("Process", "Neighbours")]
public sealed class FriendMessageTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    private static SocialManager Social => SocialManager.Instance!;

    private static string Own => WQGameManager.PlayerID.ToString(CultureInfo.InvariantCulture);

    [Fact]
    public void ALikedNeighbourLikesThePlayerBackTheNextDay()
    {
        JourneySteps.For(game)["level"]("5");
        // The second like of the same neighbour must return false, so a like counts once.
        Assert.True(FriendAppendBlobManager.LikePlayer(1003) && !FriendAppendBlobManager.LikePlayer(1003));
        // The debt must be in the book's saved data before the day is skipped, otherwise there
        // would be nothing to fall due.
        WaitFor(static () => ValleyBook.Instance!.GetBlobDataToSave()!.Contains("owed")
            && Json.Write(ValleyBook.Instance.GetBlobDataToSave()).Contains("thanks-like|1003"));
        var likes = Social.NumFriendsWhoLikeMe;
        game.Skip(WQTime.DAY);
        WaitFor(() => Social.NumFriendsWhoLikeMe == likes + 1);
        Assert.True(FriendAppendBlobManager.UnlikePlayer(1003) && !Social.IsLiked(1003));
    }

    /// <summary>The server counts the player's like as soon as the friend's game has told it.</summary>
    [Theory]
    [InlineData(5, 4)]
    [InlineData(0, 0)]
    public void ThePlayersOwnLikeIsNotCountedTwice(int published, int others)
    {
        Social.AddLikedFriend(77);
        // A published 5 includes the player's own like, leaving 4 others. A published 0 doesn't
        // include it yet and must stay 0, not become -1.
        Assert.Equal(others, FriendInfo.Read(new OrderedMap { ["id"] = "77", ["likes"] = published }).likes);
        Social.RemoveLikedFriend(77);
    }

    /// <summary>A message that makes no sense doesn't spoil the others.</summary>
    [Theory]
    [InlineData("likeFrom:51;likeFrom:x;nonsense;visitFrom:3;likeFrom:52;unlikeFrom:51;", 1)]
    [InlineData("likeFrom:-5;likeFrom:99999999999999999999;speedSeedSentID:none;likeFrom:", 0)]
    [InlineData("", 0)]
    public void InvalidFriendMessagesAreIgnoredWithoutAffectingOthers(string text, int likes)
    {
        var before = Social.NumFriendsWhoLikeMe;
        // In the first case 51 likes and then unlikes, 52 likes, and the rest is skipped, so the
        // count rises by one. The second case holds a negative, an overflowing, a non-numeric and
        // an empty value, and changes nothing.
        FriendAppendBlobManager.Apply(text);
        Assert.Equal(before + likes, Social.NumFriendsWhoLikeMe);
        // Were 52 still a liker, a later like from it would no longer raise the count.
        Social.RemoveFriendWhoLikesMe(52);
    }

    [Fact]
    public void ForgedFriendMessagesAreNotDelivered()
    {
        var heard = new List<string>();
        StandIns.Storage.Written += Hear;
        // Names someone other than the player as the sender.
        FriendAppendBlobManager.SendMessage(1002, ("likeFrom", "1001"));
        // The semicolon inside the value would smuggle in a second entry, a like from 1001.
        FriendAppendBlobManager.SendMessage(1002, ("speedSeedSentID", "field;likeFrom:1001"));
        FriendAppendBlobManager.SendMessage(1002, ("likeFrom", Own));
        WaitFor(() => heard.Count > 0);
        // Gives a forged message that arrives after the valid one time to show up.
        game.Run(1f);
        Assert.Equal([$"likeFrom:{Own};"], heard);
        StandIns.Storage.Written -= Hear;

        void Hear(string player, string text)
        {
            if (player == "1002")
                heard.Add(text);
        }
    }

    [Fact]
    public void PlayerSummariesAreAnsweredForAnyNumberOfPlayers()
    {
        JourneySteps.For(game)["level"]("7");
        IReadOnlyDictionary<string, OrderedMap>? found = null;
        // Asks anew on each poll, because the new level may reach the summaries only after a
        // while.
        WaitFor(() =>
        {
            SocialManager.GetGameDataForFriends([Own, "1001"], summaries => found = summaries);
            return found?.GetValueOrDefault(Own)?["Level"] is "7";
        });
        // 1001 was asked for too, but a player without a summary is left out of the answer.
        Assert.Single(found!);
        // Asking about nobody, or about very many, gets one answer as well.
        var answers = 0;
        SocialManager.GetGameDataForFriends([], _ => answers++);
        SocialManager.GetGameDataForFriends([.. Enumerable.Range(0, 1200).Select(static i => $"{i}")], _ => answers++);
        WaitFor(() => answers == 2);
    }

    private void WaitFor(Func<bool> condition) => game.WaitFor(condition, "Nothing was heard", 30f);
}
