namespace Shopvane.Tests;

public sealed class EveryDialogTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    public static TheoryData<string> Templates
    {
        get
        {
            var folder = Path.Combine(Assets.FindFolder(), "templates/ui/dialogs");
            return new TheoryData<string>(Directory.EnumerateFiles(folder, "*.xml", SearchOption.AllDirectories)
                .Select(file => Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/')));
        }
    }

    [Theory]
    [MemberData(nameof(Templates))]
    public void EveryDialogOpensAndCloses(string name)
    {
        var ui = WQUIManager.Instance!;
        game.TakeErrors();
        var dialog = ui.OpenDialogByName("ui/dialogs/" + name);
        game.Run(1f);
        Assert.NotNull(dialog);
        Assert.Equal(1f, dialog!.LocalScale.X, 3);
        // Two that are pressed at once leave each other's dark colour behind.
        Assert.All(dialog.GetAllInChildren<Button>(true), static button => Assert.Single(button.Owner.GetAll<Button>()));
        var hud = MarketHUDTweenManager.Instance!;
        var makesRoom = hud.beenTweenOut;
        WQUIManager.CloseDialog(dialog);
        game.Run(1f);
        // Windows of the farm may leave the market's buttons alone.
        Assert.True(makesRoom || !name.StartsWith("market/", StringComparison.Ordinal), "The market's buttons do not make room: <DismissMarketHud/> is missing");
        Assert.False(hud.beenTweenOut, "The market's buttons do not come back");
        Assert.False(ui.AnyOpenDialogs());
        Assert.Empty(game.TakeErrors());
        Assert.Empty(ForgottenHandlers.Find());
    }
}
