using QXFamily;
using Shopvane.Engine;
using Shopvane.LocalServices;

namespace Shopvane.SocialTests;

/// <summary>Days that pass for the player's family. They have a game of their own, as all families grow meanwhile.</summary>
public sealed class FamilyDayTests(StartedGame game) : IClassFixture<StartedGame>
{
    private static FamilyBook Book => FamilyBook.Instance!;

    [Fact]
    public void NeighboursAlsoJoinAFamilyWhosePlayerIsOnlyThereEveryOtherDay()
    {
        Book.Found("Wrens");
        foreach (var days in (int[])[1, 2])
        {
            Clock.Source.Advance(days * WQTime.DAY);
            game.Play.Run(1f);
        }
        Assert.Equal(2, Book.Own!.Members.Length);
    }

    /// <summary>Small animals are hungry in the morning: a player who feeds them first of all does so for the family, too.</summary>
    [Fact]
    public void TheFamilysTasksOfANewDayAreKnownOnceConnectedAgain()
    {
        game.Play.WaitFor(SocketManager.IsOnline, "The game server does not answer");
        Book.Found("Wrens");
        StandIns.Game.Families.Tell();
        game.Play.WaitFor(static () => FamilyInfoMgr.Instance.HasFamily, "The game knows of no family");
        SocketManager.Instance!.Disconnect();
        Clock.Source.Advance(WQTime.DAY);
        game.Play.Run(1f);
        SocketManager.Instance.Connect();
        game.Play.WaitFor(SocketManager.IsOnline, "The connection does not come back");
        game.Play.Run(1f);
        Assert.Equal(Book.Tasks.Select(static task => task.id), FamilyInfoMgr.Instance.mFamilyTask.Select(static task => task.taskType));
    }
}
