using Shopvane.LocalServices;

namespace Shopvane.HudTests;

/// <summary>Windows that open by themselves take turns. One that opens without asking <see cref="Attention"/> ends up in the list.</summary>
[Trait("Process", "Streets")]
public sealed class AttentionTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void NoWindowOpensOverWhatThePlayerIsReadingOrDoing()
    {
        new SceneObject("Diary").Add<Diary>();
        var keeper = new Shopkeeper(game);
        var farmer = new Farmer(game);
        for (var day = 0; day < 3; day++)
        {
            keeper.WorkFor(120f);
            // Several things happen at once while the player is doing something else.
            game.Tap("Market_HUD(Clone)/Storehouse");
            game.Run(1f);
            HUD.AdjustCurrency("xp", 60 * (day + 1));
            SuperMarketMgr.AddPrise(40, excuteCallback: true);
            game.Run(20f);
            keeper.CloseDialogs();
            farmer.WorkFor(90f);
        }
        Assert.Equal("", string.Join("\n", Diary.Intrusions));
    }

    [Theory]
    [InlineData(0f)]
    [InlineData(0.1f)]
    public void NoWindowOpensBetweenTwoTapsHoweverQuickTheyAre(float seconds)
    {
        new Shopkeeper(game).CloseDialogs();
        game.Run(3f);
        Assert.False(Attention.AreHandsFull);
        InputQueue.Add(new InputEvent(InputKind.PointerDown));
        game.Run(seconds);
        InputQueue.Add(new InputEvent(InputKind.PointerUp));
        game.Run(0.5f);
        Assert.True(Attention.AreHandsFull);
    }
}
