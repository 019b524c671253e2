/*
 * Tries out parts of the interface in a running game: labels, HUD movement, badges, icons,
 * animations, tooltips, saved numbers and lists. A test builds scene objects, mostly under the
 * "Fixed" node, changes them, lets the game run for some seconds with game.Run, and then reads
 * positions, visibility or text. The game is shared by the tests of the class, so objects left
 * behind stay in the scene for those that follow; many tests therefore destroy theirs at the end.
 */
using System.Numerics;

namespace Shopvane.FrameworkTests;

/// <summary>
/// xUnit creates one StartedInterface for the class and passes it to the new instance made for each
/// test.
/// </summary>
public sealed class InterfaceTests(StartedInterface started) : IClassFixture<StartedInterface>
{
    private readonly GameDriver game = started.Play;

    private static SceneObject Fixed => SceneObject.FindActive("UIRoot(Clone)")!.Find("Fixed")!;

    /// <summary>
    /// The third text holds a backslash and an n, which autoChangLineByN turns into a line break:
    /// two lines at the desired 30 take 60 of the 100 available. The fourth has so little room that
    /// the smallest size, 10, is accepted even if it doesn't fit.
    /// </summary>
    [Theory]
    [InlineData("one line", 400f, 100f, 60f)]
    [InlineData("two lines are too high", 400f, 100f, 60f)]
    [InlineData(@"first\nsecond", 400f, 100f, 30f)]
    [InlineData("a text that no size makes fit into so little room", 60f, 12f, 40f)]
    public void ALabelIsAsLargeAsItsRoomAllows(string text, float width, float height, float desired)
    {
        var o = new SceneObject("Label", Fixed);
        var label = o.Add<Label>();
        label.Text = text;
        var fit = o.Add<WQLabelFit>();
        (fit.MaxWidth, fit.MaxHeight, fit.DesiredFontSize, fit.autoChangLineByN) = (width, height, desired, true);
        game.Run(0.1f);
        // The chosen size is the label's scale. It must be read before Fits is called, because
        // Fits overwrites it.
        var chosen = o.LocalScale.Y;
        Assert.True(Fits(chosen) || chosen == 10f);
        // Fitting isn't enough: no size in whole steps above the chosen one may fit, up to the
        // desired size.
        for (var larger = chosen + 1f; larger <= desired; larger++)
            Assert.False(Fits(larger), $"{larger} would fit too");
        EngineObject.DestroyNow(o);

        bool Fits(float size)
        {
            // The number of lines depends on the size, so the scale has to be set before LineCount
            // is read.
            o.LocalScale = new Vector3(size);
            return label.LineCount * size <= height;
        }
    }

    /// <summary>
    /// The fallback font stands for letters that the game's own fonts lack. Each character of a
    /// name is looked up by itself, spaces included.
    /// </summary>
    [Theory]
    [InlineData("Nguyễn Thị Hồng Łukasz Żółć Şükrü İpek Işık Ștefan Țară")]
    [InlineData("Екатерина Щукина Ґанна Їжак Љиљана Ђорђевић Ѓорѓи Қайрат Ўткир")]
    [InlineData("Γιώργος Παπαδόπουλος Ήρα Μαΐου ΰ")]
    public void NamesAreWrittenInLettersThatTheGameHas(string names) =>
        Assert.DoesNotContain("DroidSansFallback.font", names.Select(static letter => Font.Default.For(letter).AssetPath));

    [Fact]
    public void TheHudSlidesAllTheWayOutBeforeComingBack()
    {
        var hud = new SceneObject("Hud", Fixed);
        var part = new SceneObject("Part", hud).Add<HUDTween>();
        part.defaultPosition = new SceneObject("Here", hud);
        part.deployPosition = new SceneObject("Away", hud) { LocalPosition = new Vector3(0f, 200f, 0f) };
        // Both calls come in the same moment. The reset has to wait for the way out to end: after
        // 0.45 seconds the part is near 200, and 0.7 seconds later it is back at 0.
        HUDTween.RaiseTween(HUDTweenType.disperse);
        HUDTween.RaiseReset(HUDTweenType.disperse);
        game.Run(0.45f);
        Assert.Equal(200f, part.Owner.LocalPosition.Y, 25f);
        game.Run(0.7f);
        Assert.Equal(0f, part.Owner.LocalPosition.Y, 0.1f);

        // A tween raised while this is set is dropped, not put off: the part stays at 0 even after
        // the flag is cleared.
        HUDTween.MomentarilyPreventOtherTweens = true;
        HUDTween.RaiseTween(HUDTweenType.disperse);
        HUDTween.MomentarilyPreventOtherTweens = false;
        game.Run(0.7f);
        Assert.Equal(0f, part.Owner.LocalPosition.Y, 0.1f);
        EngineObject.DestroyNow(hud);
    }

    [Fact]
    public void HidingAHudPartShrinksItAndFadesOutItsContents()
    {
        var hud = new SceneObject("Hud", Fixed);
        var part = new SceneObject("Part", hud).Add<HUDTween>();
        (part.performPositionTransition, part.performScaleTransition, part.performActivationToggle) = (false, true, true);
        part.deployScale = new Vector3(0.3f);
        // Added after the HUDTween, so the tween must find its contents when it starts and not
        // when it is created.
        var later = new SceneObject("Later", part.Owner).Add<Label>();
        HUDTween.RaiseTween(HUDTweenType.disperse);
        game.Run(0.7f);
        Assert.Equal((0.3f, 0f), (part.Owner.LocalScale.X, later.Alpha));

        // Fading back in must reach labels that are inactive as well, or this one would stay
        // invisible once it is switched on again.
        later.Owner.Active = false;
        HUDTween.RaiseReset(HUDTweenType.disperse);
        game.Run(0.7f);
        Assert.Equal((1f, 1f), (part.Owner.LocalScale.X, later.Alpha));
        EngineObject.DestroyNow(hud);
    }

    [Fact]
    public void ABadgeMayOnlyCountWhatCameAfterTheLastLook()
    {
        var badge = new SceneObject("Badge", Fixed).Add<WQAlertBadge>();
        badge.counterLabel = new SceneObject("Count", badge.Owner).Add<Label>();
        badge.picture = badge.Owner.Add<Sprite>();
        (badge.memory, badge.forgetsSeen) = ("Seen", true);
        Prefs.SetInt("Seen", 12);
        badge.UpdateNumAlerts(12);
        Assert.False(badge.Owner.Active);
        badge.UpdateNumAlerts(14);
        Assert.Equal((true, "2"), (badge.Owner.Active, badge.counterLabel.Text));
    }

    [Fact]
    public void BadgesCountNewThingsEvenWhileHidden()
    {
        var alerts = new SceneObject("Alerts").Add<WQAlertManager>();
        var badge = new SceneObject("Badge", Fixed).Add<WQAlertBadge>();
        badge.counterLabel = new SceneObject("Count", badge.Owner).Add<Label>();
        (badge.type, badge.Key) = (AlertType.Category, "Crop");
        // The badge is inactive from here on, so it must hear of new alerts without being updated
        // by the scene.
        Assert.False(badge.Owner.Active);

        alerts.Add("Wheat_01", "Crop");
        // The same name under a second category isn't counted again, which is why "Animal" still
        // has 0 at the end.
        alerts.Add("Wheat_01", "Animal");
        alerts.Add("Quest_7", "newQuest");
        Assert.True(badge.Owner.Active);
        Assert.Equal("1", badge.counterLabel.Text);

        // Goes through JSON text as a saved game does, and is taken before the removal so that
        // restoring has something to bring back.
        var saved = Json.ReadMap(Json.Write(alerts.GetBlobDataToSave()))!;
        alerts.RemoveByCategory("Crop");
        Assert.False(badge.Owner.Active);
        alerts.RestoreFromBlobData(saved);
        Assert.Equal((1, 1, 0), (alerts.NumForCategory("Crop"), alerts.NumForCategory("newQuest"), alerts.NumForCategory("Animal")));
        EngineObject.DestroyNow(badge.Owner);
        EngineObject.DestroyNow(alerts.Owner);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OnlyADebugBuildOpensTheQuestMonitor(bool isDebug)
    {
        // The flag is set on the copy and not on the loaded asset, and before the first frame
        // runs.
        var tools = EngineObject.Instantiate(Assets.Load<SceneObject>("debug-tools")!, null, copy => copy.Get<GoogleSymble>()!.configIsDebug = isDebug);
        game.Run(0.1f);
        // The key and the tap each get a short run of their own, so that the first is handled
        // before the second arrives.
        game.Strike(Key.F12);
        game.Run(0.1f);
        game.TapAt(-540f, 300f);
        game.Run(0.1f);
        Assert.Equal(isDebug, tools.Get<LocalMonitor>() != null);
        EngineObject.DestroyNow(tools);
    }

    [Fact]
    public void SwappingTwoPicturesChangesEveryIconThatShowsThem()
    {
        var (coin, gem) = (new SceneObject("Coin", Fixed).Add<Sprite>(), new SceneObject("Bread", Fixed).Add<Sprite>());
        UIHelper.SetIcon("coin", coin);
        UIHelper.SetIcon("1f35e", gem);
        var before = (coin.Picture!.Name, gem.Picture!.Name);

        UIHelper.SwapSpriteNames("coin", "1f35e");
        Assert.Equal((before.Item2, before.Item1), (coin.Picture!.Name, gem.Picture!.Name));
        // Swapping with an unknown name changes nothing, and swapping the same two in the other
        // order undoes the first swap. Were either untrue, the names wouldn't equal the ones noted
        // before.
        UIHelper.SwapSpriteNames("coin", "nowhere");
        UIHelper.SwapSpriteNames("1f35e", "coin");
        Assert.Equal(before, (coin.Picture!.Name, gem.Picture!.Name));

        UIHelper.SetIcon("nowhere", coin);
        Assert.Null(coin.Picture);
        EngineObject.DestroyNow(coin.Owner);
        EngineObject.DestroyNow(gem.Owner);
    }

    [Fact]
    public void AnIdleFigureSometimesPlaysAnotherAnimation()
    {
        var idle = new Clip { Name = "idle", Length = 1f, Wrap = ClipWrap.Loop };
        var wave = new Clip { Name = "wave", Length = 2f };
        var never = new Clip { Name = "never", Length = 1f };
        var figure = new SceneObject("Figure", Fixed).Add<Animation>();
        figure.clips = [idle];
        // With both ends of the range at 1, the change comes after 1 second and nothing is left to
        // chance. There is one probability for two animations, so "never" has none and isn't even
        // added to the figure.
        var idling = new SceneObject("Frame", Fixed).Add<AnimationRandomizer>();
        (idling.rangeMin, idling.rangeMax, idling.DoNotInterruptAnim, idling.loopAnimation) = (1f, 1f, true, idle);
        (idling.randomAnimation, idling.probability) = ([wave, never], [1f]);
        idling.Setup(figure);
        game.Run(0.5f);
        Assert.True(figure.IsPlaying("idle"));

        game.Run(1f);
        Assert.True(figure.IsPlaying("wave"));
        // The wave begins at about 1 second and lasts 2. At 3.7 seconds it is over, and the next
        // one isn't due before about 4.
        game.Run(2.2f);
        Assert.False(figure.IsPlaying("wave"));
        Assert.True(figure.IsPlaying("idle"));
        Assert.Null(figure["never"]);
        EngineObject.DestroyNow(figure.Owner);
        EngineObject.DestroyNow(idling.Owner);
    }

    [Fact]
    public void ATooltipAppearsAtItsTargetAndReplacesTheLastOne()
    {
        var template = Assets.Load<WQTooltip>("ui/notices/tooltip");
        var (a, b) = (new SceneObject("A", Fixed), new SceneObject("B", Fixed) { LocalPosition = new Vector3(100f, 0f, 0f) });
        var first = WQTooltip.AddTooltip(a, template, "milk");
        game.Run(1.5f);
        // The same target and text give back the tooltip that is already there instead of a new
        // one.
        Assert.Same(first, WQTooltip.AddTooltip(a, template, "milk"));
        game.Run(1.5f);
        Assert.False(first == null);
        var second = WQTooltip.AddTooltip(b, template, "bread")!;
        game.Run(0.1f);
        // A tooltip at another target destroys the last one, which the engine's == then reports as
        // null.
        Assert.True(first == null);
        Assert.Equal(100f, second.Owner.LocalPosition.X, 0.1f);
        // The second tooltip goes by itself within 3.6 seconds; the first was still there after 3.
        game.Run(3.5f);
        Assert.True(second == null);
    }

    [Fact]
    public void SavedObjectsKeepTheirNumbersAndNewOnesGetHigherNumbers()
    {
        var server = new SceneObject("Developers").Add<WQDebugServer>();
        server.m_isLoadComplete = true;
        var (old, added) = (Make("Barn"), Make("Mill"));
        // The saved number must be restored before the first frame runs, since that is when
        // objects without one get theirs. The new one is 8, just above the highest in use.
        old.RestoreFromBlobData(new OrderedMap { ["guid"] = 7L });
        game.Run(0.1f);
        Assert.Equal(("7", "8"), (Number(old), Number(added)));
        // Only the object that wasn't restored is listed, and destroying it takes it off the list.
        Assert.Equal(["Mill"], server.sceneObjects.Select(o => o.Name));
        EngineObject.DestroyNow(added.Owner);
        Assert.Empty(server.sceneObjects);
        EngineObject.DestroyNow(old.Owner);
        EngineObject.DestroyNow(server.Owner);

        static ExtraBlobData Make(string name) => new SceneObject(name).Add<WQTouchDelegate>().Owner.Add<ExtraBlobData>();
        // Compares the number as JSON text, so its numeric type doesn't matter.
        static string Number(ExtraBlobData data) => Json.Write(data.GetBlobDataToSave()["guid"]);
    }

    [Fact]
    public void AChosenListItemIsCentredAndItemsOutOfViewAreHidden()
    {
        var list = new SceneObject("List", Fixed);
        // The visible part reaches from -100 to 100 across. "Near" at 0 is inside it, "Far" at 400
        // is outside.
        var panel = list.Add<Panel>();
        (panel.clips, panel.clip) = (true, new Rect(-100f, -50f, 200f, 100f));
        var content = new SceneObject("Content", list);
        var (near, far) = (new SceneObject("Near", content), new SceneObject("Far", content) { LocalPosition = new Vector3(400f, 0f, 0f) });
        // The clipper sits on the item and switches the item's child, so the item itself stays
        // active and can come back into view.
        foreach (var item in (SceneObject[])[near, far])
            new SceneObject("Figure", item).Parent!.Add<WQUIPanelClipper>();
        var driver = list.Add<WQDrivenPanel>();
        driver.Panel = content;
        game.Run(0.1f);
        Assert.Equal((true, false), (near.Children[0].Active, far.Children[0].Active));

        driver.GotoItem(far);
        game.Run(2f);
        // Centring an item at 400 moves the content to -400, which puts "Near" out of view.
        Assert.Equal(-400f, content.LocalPosition.X, 1f);
        Assert.Equal((false, true), (near.Children[0].Active, far.Children[0].Active));

        driver.GotoItem(near);
        // A press stops the movement that GotoItem has just begun, so the content stays at -400
        // even after the release.
        driver.OnPress(true);
        driver.OnPress(false);
        game.Run(1f);
        Assert.Equal(-400f, content.LocalPosition.X, 1f);
        EngineObject.DestroyNow(list);
    }
}
