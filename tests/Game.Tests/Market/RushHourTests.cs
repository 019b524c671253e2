/*
 * Drives a running game through its rush hours, the market mode Burst, and checks music, sounds,
 * saved end time, energy and the effects around the button. Begin fills the energy bar and taps
 * the button; the tests then let game time pass and read the mode, the HUD or the sounds heard.
 * The tests share one StartedGame, so shelves, energy and mode carry over from one to the next.
 * That is why several of them end by waiting for Normal mode or by stocking the shelves again.
 */
using Shopvane.LocalServices;

namespace Shopvane.MarketTests;

[Trait("Process", "Streets")]
public sealed class RushHourTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    /// <summary>
    /// Single throws unless exactly one music source is playing, so each reading also proves that
    /// two tunes never overlap at that moment.
    /// </summary>
    private static float Tempo =>
        SceneObject.FindActive("SoundManager")!.GetAll<AudioSource>().Single(s => s.IsPlaying && s.clip!.AssetPath.Contains("Music")).pitch;

    [Fact]
    public void TheMusicPlaysFasterDuringARushHour()
    {
        Assert.Equal(1f, Tempo);
        Begin();
        Assert.Equal(1.2f, Tempo);
        game.WaitFor(() => SuperMarket.Mode() == MarketMode.Normal, "The rush hour does not end", 120f);
        Assert.Equal(1f, Tempo);
    }

    [Fact]
    public void WhateverRingsInTuneWithTheMusicIsAsHighInARushHour()
    {
        var ears = new HeardSounds();
        Sound.Device = ears;
        Begin();
        Hear("rush-start", 1.2f);
        Play("sndScan");
        Hear("scan", 1.2f);
        Play("sndTruckStart");
        // The rush hour is still on here, so a pitch of 1 shows that this sound doesn't follow the
        // tempo.
        Hear("truck-start", 1f);
        // As in a window with a tune of its own.
        GameSounds.Loop(ProtoSoundGroup.music, "sndMusicHarbour");
        Play("sndStarUp");
        Hear("star-up", 1f);
        GameSounds.ChangePlace();
        game.WaitFor(() => SuperMarket.Mode() == MarketMode.Normal, "The rush hour does not end", 120f);
        // It tells of the end.
        Hear("notice", 1f);

        void Play(string cue)
        {
            GameSounds.Play(cue);
            game.Run(0.1f);
        }

        // Takes the latest sound of that name and throws if there was none. The tolerance is far
        // below the gap between 1 and 1.2, so the two can't be confused.
        void Hear(string name, float pitch) => Assert.Equal(pitch, ears.All.Last(sound => sound.Name == name).Pitch, 0.015f);
    }

    [Fact]
    public void ARushHourSurvivesARestartAndIsFollowedByAnEnergyPause()
    {
        MarketSkillManager.Instance!.GetMarketSkill((int)SkillEffectType.Shuangshiyishijian)!.level = 10;
        Begin();
        var end = SuperMarketMgr.Instance.mBurstEndTime;
        game.SaveAndRestart(2.0);
        game.WaitFor(() => SuperMarket.Mode() == MarketMode.Burst, "The rush hour does not go on", 25f);
        // Entering the mode again must not begin a new full rush hour: the bar is still expected
        // to show the time left until the saved end.
        SuperMarket.Instance!.ChangeMode(MarketMode.Burst, true, 0);
        game.Run(1f);
        // The bar shows the share that is left: with half of RushSeconds to go, it stands at 0.5.
        Assert.Equal((end - WQTime.CurrentUnix()) / (float)SuperMarket.Instance.RushSeconds, MarketHud.Instance!.burstCounDown.Value, 0.05f);

        game.WaitFor(() => SuperMarket.Mode() == MarketMode.Normal, "The rush hour does not end", 90f);
        Assert.InRange(WQTime.CurrentUnix(), end - 1, end + 2);
        Assert.Equal(0, SuperMarketMgr.Instance.mBurstEndTime);
        Assert.False(SuperMarket.CanAddEnergy());
        game.Run(MarketConst.arrEnergyCdTime[0] + 1f);
        Assert.True(SuperMarket.CanAddEnergy());
    }

    [Fact]
    public void SurpriseBoxesHoldEnergyOnlyWhileTheBarHasRoom()
    {
        SuperMarketMgr.AddEnergy(-MarketConst.burstNeedEnergy, excuteCallback: true);
        Assert.Contains("market_energy", Boxes());
        SuperMarketMgr.AddEnergy(MarketConst.burstNeedEnergy, excuteCallback: true);
        Assert.DoesNotContain("market_energy", Boxes());

        // Draws are random, so 200 are taken: goods with a chance of 5 percent would be missing
        // from all of them in about 0.004 percent of the runs.
        static List<string> Boxes() => [.. Enumerable.Range(0, 200).Select(static _ => BoxRandomReward.Draw()!.key)];
    }

    [Fact]
    public void TheButtonShinesOnlyWhileMostShelvesHaveGoods()
    {
        FullMarket.Stock();
        SuperMarketMgr.AddEnergy(MarketConst.burstNeedEnergy, excuteCallback: true);
        game.Run(1f);
        Assert.NotNull(game.Find("Market_HUD(Clone)/Rush/Sparks"));
        SuperMarket.Instance!.shelfList.ForEach(static shelf => shelf.FTUEClearGoods());
        game.Run(1f);
        Assert.Null(game.Find("Market_HUD(Clone)/Rush/Sparks"));
        // Only the sparks depend on the goods. The button stays, as a rush hour can be started
        // with poor shelves too.
        Assert.NotNull(game.Find("Market_HUD(Clone)/Rush/Button"));
        FullMarket.Stock();
    }

    [Fact]
    public void ARushHourCallsAndGreetsForAMomentAndThenLeavesTheShopReadable()
    {
        FullMarket.Stock();
        SuperMarketMgr.AddEnergy(MarketConst.burstNeedEnergy, excuteCallback: true);
        game.Run(0.5f);
        Assert.InRange(Pieces("Rush/Sparks"), 20, 40);
        game.Run(4f);
        Assert.InRange(Pieces("Rush/Sparks"), 0, 3);
        game.Tap("Market_HUD(Clone)/Rush/Button");
        game.Run(1f);
        Assert.InRange(Pieces("RushGlow/Confetti"), 60, 100);
        game.Run(9f);
        Assert.InRange(Pieces("RushGlow/Confetti"), 1, 15);
        Assert.Equal(0, Pieces("RushGlow/Lights"));
        game.WaitFor(static () => SuperMarket.Mode() == MarketMode.Normal, "The rush hour does not end", 120f);

        int Pieces(string place) => game.Find("Market_HUD(Clone)/" + place)!.Get<ParticleSystem>()!.Count;
    }

    [Fact]
    public void TheGreyButtonTellsOfEmptyShelvesAndStartsWithASecondPress()
    {
        FullMarket.Stock();
        var shelves = SuperMarket.Instance!.shelfList;
        shelves.Skip(1).ToList().ForEach(static shelf => shelf.FTUEClearGoods());
        // Its words come at once, even while the lesson about energy still speaks.
        RemarkAction.Say("MarketFtueSpeechBubble_7_1", null);
        // A double click is one press.
        Begin();
        // No game time passes between the tap that ends Begin and this press. If it counted as the
        // second press, the mode would already be Burst below.
        MarketHud.Instance!.OnThumbClick();
        game.Run(1.5f);
        Assert.Equal(MarketMode.Normal, SuperMarket.Mode());
        Assert.Contains($"1 of {shelves.Count} ", WQToaster.ActiveToaster!.Get<InfoToaster>()!.Description);
        game.Tap("Market_HUD(Clone)/Rush/Button");
        Assert.Equal(MarketMode.Burst, SuperMarket.Mode());
        game.WaitFor(static () => SuperMarket.Mode() == MarketMode.Normal, "The rush hour does not end", 120f);
        FullMarket.Stock();
    }

    /// <summary>
    /// Doesn't stock the shelves: if too few have goods, the tap only brings the message about
    /// empty shelves. It returns right after the tap, without running the game further.
    /// </summary>
    private void Begin()
    {
        SuperMarketMgr.AddEnergy(MarketConst.burstNeedEnergy, excuteCallback: true);
        game.Run(1f);
        game.Tap("Market_HUD(Clone)/Rush/Button");
    }
}
