using System.Text.RegularExpressions;
using QX.Vdk.VLocalization;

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
        var code = ReadCode();
        var ui = WQUIManager.Instance!;
        var (names, kinds) = (Found(Named()), Found(Typed()));
        Assert.NotEmpty(names);
        Assert.NotEmpty(kinds);
        Assert.DoesNotContain(names, name => ui.GetCustomDialogTemplate(name) is null);
        Assert.DoesNotContain(kinds, kind => kind != "T" && !ui.templateNameFromComponentType.ContainsKey(kind));

        List<string> Found(Regex pattern) => [.. pattern.Matches(code).Select(static match => match.Groups[1].Value).Distinct()];
    }

    /// <summary>Otherwise players would see an empty line or the text's key, and hear nothing.</summary>
    [Fact]
    public void EveryTextAndSoundNamedInTheCodeExists()
    {
        var code = ReadCode();
        var (packaged, tabled, sounds) = (PackagedText().Matches(code), TabledText().Matches(code), Sound().Matches(code));
        Assert.NotEmpty(packaged);
        Assert.NotEmpty(tabled);
        Assert.NotEmpty(sounds);
        var missing = packaged.Where(static match => !VLoc.Exists(match.Groups[1].Value, match.Groups[2].Value))
            .Concat(tabled.Where(static match => GameText.Of(match.Groups[1].Value).Length == 0))
            .Concat(sounds.Where(static match => WQProtoDatabase.GetDataByTypeAndId<ProtoSound>(match.Groups[1].Value) is null));
        Assert.Empty(missing.Select(static match => match.Value));
    }

    private static string ReadCode() => string.Concat(SourceCode.Files("Framework", "Game", "LocalServices").Select(File.ReadAllText));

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

    /// <summary>A text of a package, as in <c>VLoc.T("Dialogs", "Shop_Title")</c> or <c>"Dialogs:Shop_Title"</c>, but not the beginning of a key.</summary>
    [GeneratedRegex("""
        "(Dialogs|Market|App|Quest|Item|Hint)(?:", "|:)(\w+)"(?! \+)
        """)]
    private static partial Regex PackagedText();

    [GeneratedRegex("""(?:GameText\.Of|MarketTools\.Notice)\("(\w+)"(?! \+)""")]
    private static partial Regex TabledText();

    [GeneratedRegex("""
        "(snd\w+)"(?! \+)
        """)]
    private static partial Regex Sound();
}
