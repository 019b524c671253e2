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
}
