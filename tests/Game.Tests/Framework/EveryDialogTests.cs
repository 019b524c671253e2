using System.Text.RegularExpressions;

namespace Shopvane.FrameworkTests;

public sealed partial class EveryDialogTests(StartedGame started) : IClassFixture<StartedGame>
{
    /// <summary>Methods that give a dialog its contents.</summary>
    private static readonly string[] Fills = ["Setup", "SetUp", "SetData", "Open", "Show", "Init"];

    /// <summary>Dialogs that get their contents in other ways.</summary>
    private static readonly string[] Waiting = ["market/decoration-confirm", "market/restock"];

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
        // Two buttons on one object would both tint it, and one would leave it dark.
        Assert.All(dialog.GetAllInChildren<Button>(includeInactive: true), static button => Assert.Single(button.Owner.GetAll<Button>()));
        var empty = Empty(name, dialog).ToList();
        var (hud, farmHud) = (MarketHUDTweenManager.Instance!, HUDTweenManager.Instance!);
        var makesRoom = hud.beenTweenOut;
        // Another window, which knows nothing of the buttons, may take its place.
        var next = ui.OpenDialogByName("MoneyTreeTips");
        WQUIManager.CloseDialog(dialog);
        game.Run(1f);
        WQUIManager.CloseDialog(next);
        game.Run(1f);
        // Dialogs of the farm may leave the market's buttons alone.
        Assert.True(
            makesRoom || !name.StartsWith("market/", StringComparison.Ordinal),
            "The market's buttons do not make room: <DismissMarketHud/> is missing");
        Assert.False(hud.beenTweenOut, "The market's buttons do not come back");
        Assert.False(farmHud.beenTweenOut, "The farm's buttons do not come back");
        Assert.False(ui.AnyOpenDialogs());
        Assert.Empty(game.TakeErrors());
        Assert.Empty(ForgottenHandlers.Find());
        Assert.Empty(empty);
    }

    /// <summary>Otherwise a missing dialog would only be noticed by a player who wants to open it.</summary>
    [Fact]
    public void EveryDialogNamedInTheCodeExists()
    {
        // tests/Game.Tests/bin/<configuration>/<framework>
        var source = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../../../src"));
        string[] projects = ["Framework", "Game", "LocalServices"];
        var files = projects.SelectMany(project => Directory.EnumerateFiles(Path.Combine(source, project), "*.cs", SearchOption.AllDirectories));
        var code = string.Concat(files.Select(File.ReadAllText));
        var ui = WQUIManager.Instance!;
        var (names, kinds) = (Found(Named()), Found(Typed()));
        Assert.NotEmpty(names);
        Assert.NotEmpty(kinds);
        Assert.DoesNotContain(names, name => ui.GetCustomDialogTemplate(name) is null);
        Assert.DoesNotContain(kinds, kind => kind != "T" && !ui.templateNameFromComponentType.ContainsKey(kind));

        List<string> Found(Regex pattern) => [.. pattern.Matches(code).Select(static match => match.Groups[1].Value).Distinct()];
    }

    /// <summary>Visible pictures that are still empty. Dialogs that wait for their contents are left out.</summary>
    private static IEnumerable<string> Empty(string name, SceneObject dialog)
    {
        if (Waiting.Contains(name) || dialog.GetAll<Component>().Any(HearsWhatItIsAbout))
            return [];
        return dialog.GetAllInChildren<Sprite>().Where(static one => one is { Enabled: true, SpriteName: "" }).Select(one => one.Owner.Path);

        static bool HearsWhatItIsAbout(Component part) =>
            part.GetType().GetMethods().Any(static method => Fills.Contains(method.Name) && method.GetParameters().Length > 0);
    }

    [GeneratedRegex("""(?:OpenDialogByName|GetCustomDialogTemplate)\("([^"]+)""")]
    private static partial Regex Named();

    [GeneratedRegex(@"(?:OpenCustomDialog|OpenCustomDialogInQueue|GetCustomDialogTemplate)<(?:\w+\.)*(\w+)>")]
    private static partial Regex Typed();
}
