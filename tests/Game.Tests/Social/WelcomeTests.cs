using Shopvane.LocalServices;

namespace Shopvane.SocialTests;

/// <summary>Newcomers to the network are welcomed once: the player by friends, and friends by the player.</summary>
public sealed class WelcomeTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    private static WelcomeWagonManager Wagon => WelcomeWagonManager.Instance!;

    [Fact]
    public void NewPlayersAndNewFriendsAreWelcomedOnlyOnce()
    {
        JourneySteps.For(game)["level"]("6");
        JourneySteps.All["account"]("Ann");
        game.WaitFor(
            static () => ValleyBook.Instance!.Gifts.Count(static gift => gift.StartsWith("welcome_gift", StringComparison.Ordinal)) == 3,
            "Nobody welcomes the player", 60f);
        Assert.True(Wagon.CanReceiveWelcomeGift());

        Assert.False(Wagon.CanShowDialogNow());
        // Suki asks twice, and the last number belongs to nobody whom the player knows.
        FriendAppendBlobManager.Apply("welcomeme:1002;welcomeme:1002;welcomeme:77;");
        Assert.Equal(["Suki"], Wagon.FriendsToWelcome.Select(static friend => friend.Name));
        Wagon.SendToAll();
        game.Run(0.5f);
        Assert.False(Wagon.CanShowDialogNow());
        var saved = Json.ReadMap(Json.Write(Wagon.GetBlobDataToSave()))!;
        Wagon.RestoreFromBlobData(saved);
        FriendAppendBlobManager.Apply("welcomeme:1002;");
        Assert.False(Wagon.CanShowDialogNow());

        game.Skip(7 * WQTime.DAY);
        Assert.False(Wagon.CanReceiveWelcomeGift());
    }
}
