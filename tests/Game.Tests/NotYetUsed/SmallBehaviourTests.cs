/*
 * Checks components that act on their own object: placing, unfolding, fading, scrolling, following
 * a path, reporting an animation's end, limiting taps, turning pages, loading models and showing a
 * badge. Each test builds a small scene, triggers the component by a call or a message such as
 * OnPress, and advances a fixed number of frames. Times in the checks are the number of frames
 * multiplied by their length.
 */
using System.Numerics;

namespace Shopvane.NotYetUsedTests;

/// <summary>Small components that templates put on their objects.</summary>
public sealed class SmallBehaviourTests : GameTest
{
    /// <summary>
    /// The widest defined shape that is not wider than the screen is taken. 1600 by 1000 is 1.6,
    /// nearer to 16:9 (1.78) than to 4:3 (1.33), yet it gets 4:3.
    /// </summary>
    [Theory]
    [InlineData(1280, 720, 16, 9)]
    [InlineData(2340, 1080, 2, 1)]
    [InlineData(960, 640, 4, 3)]
    [InlineData(1024, 768, 4, 3)]
    [InlineData(1600, 1000, 4, 3)]
    public void AnObjectTakesThePlaceDefinedForTheScreensShape(int width, int height, int x, int y)
    {
        Screen.SetSize(width, height);
        var fit = new SceneObject("Sign").Add<FitForScreenRatio>();
        // The entries are deliberately unsorted, and each position repeats its ratio, so the final
        // place tells which entry was chosen.
        foreach (var ratio in (ReadOnlySpan<Vector2>)[new(4, 3), new(2, 1), new(16, 9)])
            fit.list.Add(new RatioScreen { ratio = ratio, pos = new Vector3(ratio, 5f) });
        Frames();
        Assert.Equal(new Vector3(x, y, 5f), fit.Owner.LocalPosition);
    }

    [Fact]
    public void AnUnfoldingPictureEndsAtItsFullSize()
    {
        var tween = new SceneObject("News").Add<VertTween>();
        (tween.wCurve, tween.duration) = (new Curve(CurveShape.Linear, (0f, 0.5f)), 1f);
        tween.SetSize(200, 100);
        tween.PlayTween();
        // Five frames of 0.1 are half the duration, so half the height of 100 is visible. The next
        // seven go past the end, where the size must stop growing.
        Frames(5, 0.1f);
        var mesh = tween.Get<MeshRenderer>()!.mesh!;
        Assert.Equal(50f, mesh.Bounds.Size.Y * tween.Owner.LocalScale.Y, 1f);
        Frames(7, 0.1f);
        Assert.Equal(new Vector3(200f, 100f, 0f), mesh.Bounds.Size * tween.Owner.LocalScale);
        Assert.Equal((-1f, 1f), (mesh.vertices[10].X, mesh.vertices[14].X));
    }

    [Fact]
    public void ClearingAFadeRestoresAWidgetsOwnTransparency()
    {
        var label = new SceneObject("Price").Add<Label>();
        label.Alpha = 0.5f;
        FadeGroup.SetAlpha(label, 0f);
        FadeGroup.SetAlpha(label, 0.5f);
        // The fade multiplies the widget's own 0.5, giving 0.25. Multiplying the current value
        // instead would leave it at 0 after the first fade.
        Assert.Equal(0.25f, label.Alpha);
        FadeGroup.ClearAlpha();
        Assert.Equal(0.5f, label.Alpha);
    }

    [Fact]
    public void AListScrollsAnItemToItsMiddleWithoutPassingItsEnds()
    {
        var list = new SceneObject("List").Add<DraggablePanel>();
        list.content = new SceneObject("Cards", list.Owner);
        (list.Get<Panel>()!.clips, list.Get<Panel>()!.clip) = (true, new Rect(-50f, -100f, 100f, 200f));
        // Card i has its middle at 50 - 100 * i and is 100 high, so ten cards take 1000 units, of
        // which the view shows 200.
        for (var i = 0; i < 10; i++)
            new SceneObject("Card", list.content) { LocalPosition = new Vector3(0f, 50f - 100f * i, 0f), LocalScale = new Vector3(100f) }.Add<ColorBox>();
        // Centring card i needs 100 * i - 50, which is 450 here. Card 0 would need -50 and stops
        // at 0; card 9 would need 850 and stops at 1000 - 200 = 800.
        Expect(5, 450f);
        Expect(0, 0f);
        Expect(9, 800f);

        void Expect(int card, float place)
        {
            UIDragPanelHelper.SpringPanelItemCenter(list, list.content.Children[card]);
            Frames(100, 0.05f);
            Assert.Equal(place, list.content.LocalPosition.Y, 1f);
        }
    }

    [Fact]
    public void AnObjectOnAPathReportsItsArrivalOnce()
    {
        var (way, runner, arrivals) = (new SceneObject("Way").Add<WaypointPathController>(), new SceneObject("Runner"), 0);
        way.WayPoints = [new SceneObject("Door"), new SceneObject("Gate") { LocalPosition = new Vector3(200f, 0f, 0f) }];
        way.StartObjectPathing(runner, () => arrivals++);
        Frames(10, 0.1f);
        // After one second the runner is about halfway along the 200 units; two more seconds take
        // it well past its arrival, which must still count once.
        Assert.Equal((0, true), (arrivals, runner.Position.X is > 80f and < 120f));
        Frames(20, 0.1f);
        Assert.Equal(1, arrivals);
    }

    [Fact]
    public void AnAnimationReportsItsEndOnce()
    {
        var (player, ended) = (new SceneObject("Crate").Add<Animation>(), new List<string>());
        player.clip = new Clip { Name = "fall", Length = 0.5f };
        player.Owner.Add<WQAnimationEvent>().Delegate = ended.Add;
        player.Play();
        Frames(3, 0.1f);
        Assert.Empty(ended);
        // The clip lasts 0.5 seconds, so 0.3 is too early. Running on to 1.2 shows that the end is
        // not reported again.
        Frames(9, 0.1f);
        Assert.Equal(["fall"], ended);
    }

    [Fact]
    public void ASecondTapRightAfterTheFirstIsIgnored()
    {
        var button = new SceneObject("Buy");
        var box = button.Add<BoxCollider>();
        button.Add<UILimitClickTime>();
        Frames();
        button.SendMessage("OnClick");
        Frames(5, 0.1f);
        // Further taps are blocked by switching off the collider: it is still off after 0.5
        // seconds and on again after 1.1.
        Assert.False(box.Enabled);
        Frames(6, 0.1f);
        Assert.True(box.Enabled);
    }

    [Fact]
    public void ASwipeTurnsOnePageAndStopsAtTheLast()
    {
        var draws = new SceneObject("Draws").Add<TotalLuckDrawDialog>();
        draws.BG = new SceneObject("Back", draws.Owner) { LocalScale = new Vector3(640f, 400f, 1f) };
        draws.dragPanel = new SceneObject("Pages", draws.Owner);
        for (var i = 0; i < 3; i++)
            new SceneObject("Page", draws.dragPanel);
        var (early, late) = (new SceneObject("Early", draws.Owner), new SceneObject("Late", draws.Owner));
        early.Add<DragHelper>();
        late.Add<hitzoneforDrag>();
        Frames();
        // Page 1 is the first, so a swipe to the right stays there. The same holds for a swipe to
        // the left on page 3 and for a press without movement.
        Swipe(early, 5f, 1);
        Swipe(early, -5f, 2);
        Swipe(late, -5f, 3);
        Swipe(late, -5f, 3);
        Swipe(late, 0f, 3);
        Swipe(late, 5f, 2);
        // Page 1 lies at 0 and a page is as wide as the background, 640, so page 2 lies at -640.
        Assert.Equal(-640f, draws.dragPanel.LocalPosition.X);

        void Swipe(SceneObject place, float way, int page)
        {
            place.SendMessage("OnPress", true);
            for (var i = 0; i < 10; i++)
            {
                place.SendMessage("OnDrag", new Vector2(way, 0f));
                Frames(1, 0.1f);
            }
            place.SendMessage("OnPress", false);
            Frames(5, 0.1f);
            Assert.Equal(page, draws.index);
        }
    }

    [Fact]
    public void LoadingAModelReturnsItOrReportsThatItIsMissing()
    {
        Assets.Open(Assets.FindFolder());
        List<string> answers = [];
        foreach (var name in (ReadOnlySpan<string>)["prefabs/characters/Player", "prefabs/characters/Nobody"])
        {
            StartLoader.LoadAssetFromLocal(name, "people", null, model => answers.Add(model!.Name), answers.Add);
            StartLoader.Instance.LoadAssetbyName(name, "people", null, model => answers.Add(model!.Name), answers.Add);
        }
        // Both loaders return the model that exists, while the two requests for the missing one
        // give a single message. No frame runs in between, so these answers arrive during the
        // calls.
        Assert.Equal(["Player", "Player", "prefabs/characters/Nobody of people is not among the content"], answers);
    }

    [Fact]
    public void TheMessageBadgeShowsOnlyWhileMessagesAreWaiting()
    {
        var badge = new SceneObject("Badge").Add<WQAlertBadge>();
        badge.counterLabel = new SceneObject("Text", badge.Owner).Add<Label>();
        badge.Owner.Add<MessageAlertBadge>();
        Assert.False(badge.Owner.Active);
        for (var i = 0ul; i < 2; i++)
            NotifyManager.Instance.Add(new FmMessage(i, 5, 3, "Ann"));
        Assert.Equal((true, "2"), (badge.Owner.Active, badge.counterLabel.Text));
        // Fetching the messages also takes them off the waiting list, which is what hides the
        // badge.
        NotifyManager.Instance.GetAllMessages();
        Assert.False(badge.Owner.Active);
    }
}
