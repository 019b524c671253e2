/*
 * Checks that the player's figure, portrait and registration keep in step. Portraits are chosen
 * through IconManager, the gender through the dressing room in Become, and Worn reads what the
 * figure at the farm has on.
 */
using PlayerSuitClothHelper;

namespace Shopvane.HeroesTests;

/// <summary>The figure that stands for the player.</summary>
public sealed class OwnFigureTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    /// <summary>
    /// Needs the farm to be open, since it looks for an active figure in the scene.
    /// </summary>
    private static string Worn => SceneObject.FindActive("me")!.Get<PlayerSuitCloth>()!.suitStr;

    [Fact]
    public void ChangingGenderChangesTheDefaultPortraitButNotAChosenOne()
    {
        IconManager.ChooseHead(IconManager.OwnGirl);
        Become(Gender.Man);
        Assert.Equal(IconManager.OwnBoy, IconManager.OwnHeadId);
        // From here on the portrait is the player's own choice, so the next change of gender must
        // leave it alone.
        IconManager.ChooseHead(5);
        Become(Gender.Female);
        Assert.Equal(5, IconManager.OwnHeadId);
    }

    [Fact]
    public void TheFigureAtTheFarmhouseMatchesTheProfilePortrait()
    {
        game.GoToTheFarm();
        IconManager.ChooseHead(11);
        Assert.Equal("2007|4006|6017|8001|10004", Worn);
        // Back on the default portrait, the figure wears the player's own outfit again instead of
        // the one that belongs to a face.
        IconManager.ChooseHead(IconManager.OwnGirl);
        Assert.Equal(GameRegister.PlayerSuit, Worn);
    }

    [Fact]
    public void AnUnregisteredPlayerIsRegisteredAtTheNextStart()
    {
        Become(Gender.Man);
        // Makes the game forget that the player is registered, which the next start has to make up
        // for.
        Prefs.DeleteKey("QxRegister");
        game.SaveAndRestart();
        game.WaitFor(static () => GameRegister.IsRegistered, "Nobody knows the player", 60f);
    }

    [Fact]
    public void EveryPortraitHasAMatchingFigure() =>
        Assert.DoesNotContain(Enumerable.Range(1, 18), static face => IconManager.LookOf(face) is null);

    private void Become(Gender gender)
    {
        var dresser = WQUIManager.Instance!.OpenCustomDialog<QXCharactor>()!;
        game.Run(1f);
        if (gender == Gender.Man)
            dresser.OnMenGender(check: true);
        else
            dresser.OnWoMenGender(check: true);
        dresser.EnterGame();
        // The choice counts as made once the dressing room has closed, so callers can check its
        // effects right away.
        game.WaitFor(static () => QXCharactor.Instance == null, "The dressing room stays open");
    }
}
