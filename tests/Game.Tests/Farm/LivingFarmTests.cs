/*
 * Checks what the farm does by itself or after a single touch: night, weather, the delivery truck,
 * gloom, merchants, balloons and snow. The tests share one started game and do not reset it as a
 * whole, so they go to the farm where they need it and undo some of their changes, such as event
 * handlers and the length of winter. Game time passes only in Run and WaitFor, so a check right
 * after a call sees what the call did at once, and a check after a run sees what the objects did
 * over time.
 */
using System.Numerics;
using Shopvane.LocalServices;

namespace Shopvane.FarmTests;

/// <summary>Life on the farm that needs no player.</summary>
public sealed class LivingFarmTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void AtNightTheFarmIsDarkWithLitWindowsAndNightMusic()
    {
        game.GoToTheFarm();
        var day = SceneObject.FindFirst<DayNightCycle>()!;
        var windows = DayNightCycle.NightTimeWindowGlow;
        Assert.Equal((0f, false, Color.White), (windows.GetColor("_Tint").A, DayNightCycle.IsNight, Camera.Main!.shade));

        day.Hour = 23f;
        // Half the time is enough for the windows to be almost fully lit, so they do not brighten
        // evenly over the whole of it.
        game.Run(day.timeToLightUp / 2f);
        Assert.InRange(windows.GetColor("_Tint").A, 0.9f, 1f);
        Assert.True(Camera.Main.shade.R < 0.7f);
        Assert.Equal("sndMusicNight", Music());

        day.Hour = 9f;
        game.Run(1f);
        Assert.Equal((0f, false), (windows.GetColor("_Tint").A, DayNightCycle.IsNight));
        Assert.Equal("sndMusicFarm", Music());

        // Single throws if two pieces of music loop together, so this also checks that the day's
        // music has stopped when the night's begins.
        static string? Music() => WQSoundManager.Instance!.GetLoopingSounds(ProtoSoundGroup.music)?.Single(static sound => sound is not null)?.id;
    }

    [Fact]
    public void ATappedWeatherVaneSpinsAndAScarecrowWakesUp()
    {
        game.GoToTheFarm();
        JourneySteps.All["place"]("Weather_Vane_01 4 -1");
        JourneySteps.All["place"]("Scarecrow_01 9 -1");
        game.Run(0.5f);
        game.Tap("Weather_Vane_01");
        // Short on purpose: the vane must still be spinning when it is looked at.
        game.Run(0.2f);
        Assert.Contains(game.Find("Weather_Vane_01")!.Get<Animation>()!.States, static clip => clip.IsPlaying);
        game.Tap("Scarecrow_01");
        game.WaitFor("Scarecrow_01/Awake");
    }

    [Fact]
    public void SeveralPurchasesAtOnceBringTheDeliveryTruckOnlyOnce()
    {
        var drives = new List<bool>();
        MarketTruck.OnTruckAnim += drives.Add;
        var stove = WQProtoDatabase.GetDataByTypeAndId<IProtoMarketItem>("Stovetop_01")!;
        WQGameNotifications.RaiseMarketBuyComplete("Stovetop_01", stove, "", isGranted: false);
        // The second purchase comes before the truck has had any time to move, so it must join the
        // same drive.
        WQGameNotifications.RaiseMarketBuyComplete("Stovetop_01", stove, "", isGranted: false);
        game.Run(1f);
        Assert.True(MarketTruck.Instance!.Fade > 0.9f);
        game.Run(12f);
        MarketTruck.OnTruckAnim -= drives.Add;
        // One drive reports false and then true; a second drive would add to the list.
        Assert.Equal([false, true], drives);
        Assert.InRange(MarketTruck.Instance.Fade, 0f, 0.01f);
    }

    [Fact]
    public void AFadedObjectIsHiddenAtTheEndAndCanFadeBackIn()
    {
        // The fader sits on an object of its own, so it keeps working after the faded one is
        // switched off and can bring it back.
        var fader = new SceneObject("Fader").Add<GeoFader>();
        var look = new SceneObject("Fading").Add<Prop>();
        (fader.geoToFade, fader.isFaded) = (look.Owner, true);
        game.Run(0.5f);
        // A fade takes about a second: half of it leaves the colour half clear, and another second
        // ends it with the object hidden.
        Assert.InRange(look.color.A, 0.3f, 0.7f);
        game.Run(1f);
        Assert.False(look.Owner.Active);
        fader.isFaded = false;
        game.Run(1.2f);
        Assert.Equal((true, 1f), (look.Owner.Active, look.color.A));
    }

    [Fact]
    public void GustsComeAndGoAndTappingTheSeaMakesASplash()
    {
        game.GoToTheFarm();
        game.WaitFor(static () => Sways.All.Exists(static plant => plant.IsInGust), "No wind blows", 120f);
        game.WaitFor(static () => !Sways.All.Exists(static plant => plant.IsInGust), "The wind never calms down", 60f);

        var splashes = 0;
        WQEngineNotifications.Sound += Count;
        // The first place lies in the sea and the second on land. The handler returns whether it
        // took the tap, so the land's tap stays free for others.
        var isTaken = Array.ConvertAll<Vector3, bool>([new(480f, 0f, -345f), new(100f, 0f, -100f)], static place =>
            WaterInteractionController.Instance!.HandleGesture(new WQTapEvent(new Gesture(GestureKind.Tap, OnScreen(place)))));
        WQEngineNotifications.Sound -= Count;
        Assert.Equal([true, false], isTaken);
        Assert.Equal(1, splashes);

        static Vector2 OnScreen(Vector3 place) => Camera.Main!.WorldToScreen(place) is var at ? new Vector2(at.X, at.Y) : default;

        // A named function, so that the same handler can be taken off again.
        void Count(string id) => splashes += id == "sndDooberWater" ? 1 : 0;
    }

    [Fact]
    public void BuyingLandLiftsTheGloomFromEverythingOnIt()
    {
        var (land, gloom) = (LandExpansionManager.Instance!, PollutableEntityManager.Instance!);
        var plot = land.GetPossibleExpansions()[0];
        var tree = WQEntitiesManager.CreateEntity(Assets.Load<SceneObject>("farm/Oak_Tree_01")!, plot.position, 1f, "Oak_Tree_01");
        // Remembered before the gloom falls, to compare with after the purchase.
        var (layer, wind) = (tree.Layer, tree.GetInChildren<Sways>()!);
        gloom.AddEntity(tree);
        // Adding the tree twice must not store "Polluted" as its own layer, or the purchase would
        // give that back instead of the first one.
        gloom.AddEntity(tree);
        Assert.Equal((true, "Polluted", false), (gloom.IsPolluted(tree), tree.Layer.Name, wind.Enabled));
        Assert.True(wind.Get<Prop>()!.material!.GetColor("_Tint").R < 0.8f);

        var bird = Wild("farm/Dry_Tree_01").GetInChildren<AnimationRandomizer>()!;
        var seeds = Wild("farm/Thorn_Bush_01").GetInChildren<AfterGloomParticleController>()!.Get<ParticleSystem>()!;
        // Long enough for birds and seeds to have appeared if the gloom did not hold them back;
        // the same 9 seconds after the purchase do show them.
        game.Run(9f);
        Assert.Equal((false, 0), (bird.Enabled, seeds.Count));

        // The gloom never covers merchants, even on land that nobody has bought.
        var merchant = SceneObject.FindActive("Wholesaler_01")!;
        merchant.Position = plot.position;
        gloom.AddEntity(merchant);
        Assert.False(gloom.IsPolluted(merchant));

        WQGameNotifications.RaiseLandExpansionHighlight([plot.id]);
        // Null ends the highlight. Showing and hiding the plot beforehand must not disturb what
        // the purchase restores.
        WQGameNotifications.RaiseLandExpansionHighlight(null);
        land.CompleteExpansionwithoutcheckCanExpand(plot.id);
        // The tree had no material of its own before, so null means that the dark one is gone and
        // not merely made lighter.
        Assert.Equal((false, layer, true, null), (gloom.IsPolluted(tree), tree.Layer, wind.Enabled, wind.Get<Prop>()!.material));
        game.Run(9f);
        Assert.Equal((true, true), (bird.Enabled, seeds.Count > 0));

        SceneObject Wild(string template)
        {
            var made = WQEntitiesManager.CreateEntity(Assets.Load<SceneObject>(template)!, plot.position, 1f, template);
            gloom.AddEntity(made);
            return made;
        }
    }

    [Fact]
    public void TheVintnerArrivesAtHerLevelAndTheRiverMaidInvitesToTheFair()
    {
        game.GoToTheFarm();
        var stand = SceneObject.FindActive("VintnerBoard_01")!;
        Assert.Equal((false, true), (stand.Find("She")!.Active, stand.Find("Closed")!.Active));
        var steps = JourneySteps.For(game);
        steps["level"]("20");
        game.Run(2f);
        Assert.Equal((true, false), (stand.Find("She")!.Active, stand.Find("Closed")!.Active));

        var invitations = 0;
        QuestHooks.GenericEvent += id => invitations += id == "FunFair" ? 1 : 0;
        var grotto = SceneObject.FindFirst<RiverMaidGrotto>()!;
        steps["network"]("off");
        // Without a network the touch is still taken, but no invitation goes out.
        Assert.True(grotto.OnTouch(new WQTapEvent(null)));
        Assert.Equal(0, invitations);
        steps["network"]("on");
        Assert.True(grotto.OnTouch(new WQTapEvent(null)));
        Assert.Equal(1, invitations);

        var light = grotto.Owner.Find("Wheel/Light")!;
        Assert.True(light.Active, "Nothing tells of the free turns");
        // The light shows free turns, so they are all used up; the run afterwards gives it time to
        // go out.
        while (SocialDailyBonusManager_New.Instance!.SpinsLeft > 0)
            SocialDailyBonusManager_New.Instance.ChoosePrize();
        game.Run(2f);
        Assert.False(light.Active);
    }

    [Fact]
    public void TheBalloonArchReleasesExactlyFiveBalloons()
    {
        var arch = EngineObject.Instantiate(Assets.Load<SceneObject>("farm/Balloon_Arch_01")!);
        var seen = new HashSet<SceneObject>();
        for (var i = 0; i < 30; i++)
        {
            game.Run(1f);
            // Looks once a second and keeps each balloon in a set, so one that flies for several
            // seconds counts once.
            seen.UnionWith(SceneObject.FindAllActive("balloon(Clone)"));
        }
        Assert.Equal(5, seen.Count);
        // The set still holds the references, so Assert.Null would fail here; the == of engine
        // objects also gives true for destroyed ones.
        Assert.All(seen, static balloon => Assert.True(balloon == null));
        EngineObject.Destroy(arch);
    }

    [Fact]
    public void InWinterSnowLiesOnRoofsAndNoFlowersBloom()
    {
        game.GoToTheFarm();
        var snow = SeafarerBoat.Instance!.Owner.Parent!.GetAllInChildren<SnowPlay>(includeInactive: true).Single();
        var flowers = snow.summerLife.Single(static life => life.Name == "Flowers");
        var days = snow.days;
        // This window has flowers of its own and stays open during both rounds, so the change has
        // to reach it while it is shown.
        WQUIManager.Instance!.OpenDialogByName("CatchCow");
        game.WaitFor("CatchCow(Clone)/Flowers");
        foreach (var isWinter in new[] { true, false })
        {
            (snow.startYearMonthDay, snow.days) = (new Vector3(2000f, 1f, 1f), isWinter ? 366 : 0);
            snow.ViewChristmasSnow();
            Assert.Equal((isWinter, !isWinter), (Prop.IsSnowy, flowers.Active));
            Assert.Equal(isWinter, game.Find("CatchCow(Clone)/Flowers") is null);
        }
        snow.days = days;
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    /// <summary>
    /// Winter starts on 20 December and lasts 30 days, into January. 15 January 2021 is 26 days
    /// into the winter begun the year before. 5 January 2020 would fit a winter begun in 2019, but
    /// that is before the first one, so no snow lies.
    /// </summary>
    [Theory]
    [InlineData("2020-12-19", false)]
    [InlineData("2020-12-20", true)]
    [InlineData("2021-01-15", true)]
    [InlineData("2021-07-01", false)]
    [InlineData("2024-12-31", true)]
    [InlineData("2020-01-05", false)]
    public void SnowReturnsEveryYearFromItsFirstWinterOn(string today, bool lies)
    {
        var snow = new SnowPlay { startYearMonthDay = new Vector3(2020f, 12f, 20f), days = 30 };
        Assert.Equal(lies, snow.IsWinter(DateTime.Parse(today, System.Globalization.CultureInfo.InvariantCulture)));
    }
}
