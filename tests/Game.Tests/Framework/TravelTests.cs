/*
 * Checks that a change of time zone neither speeds up nor repeats anything in a started game.
 * MoveTo changes only the local time, while Skip, Advance and SaveAndRestart let real time pass.
 * One test compares waiting times across a restart and a journey, the other compares the daily
 * counts that Daily gathers before and after the local date goes back.
 */
using QXFamily;
using Shopvane.LocalServices;

namespace Shopvane.FrameworkTests;

/// <summary>The player takes the game to another time zone.</summary>
public sealed class TravelTests : IDisposable
{
    private readonly StartedGame started = new();

    private GameDriver Game => started.Play;

    public void Dispose() => started.Dispose();

    /// <summary>The player leaves while the local time is this many hours ahead of what it is at the next start.</summary>
    [Theory]
    [InlineData(9)]
    [InlineData(-8)]
    public void AJourneyNeitherProlongsNorShortensWhatThePlayerWaitsFor(int hoursAhead)
    {
        // The restart itself may take up to 50 seconds of game time, so 300 seconds have to end
        // between 190 and 240. A shift of several hours would fall far outside that range.
        const int Away = 60, SecondsToStart = 50;
        MoveTo(hoursAhead);
        MarketStarNpcManager.setNpcUnlock(0);
        MarketStarNpcManager.Instance!.toNextTask();
        Visit().leftSeconds = 300f;
        MoneyTreeManager.Instance!.VashState!.Seed();
        var growing = MoneyTreeManager.Instance.VashState.growingSeconds;
        Game.SaveAndRestart(Away);
        Game.WaitFor("Market_HUD(Clone)/Farm", 60f);
        Assert.InRange(Visit().leftSeconds, 300f - Away - SecondsToStart, 300f - Away);
        Assert.InRange(MoneyTreeManager.Instance!.VashState!.growingSeconds, growing - Away - SecondsToStart, growing - Away);

        Game.GoToTheFarm();
        MoveTo(hoursAhead);
        Prefs.SetInt("isJijiaBuyed", 1);
        OpenLittleFarm();
        ZaziZazu.Instance!.OnCloseButtonClick();
        Game.Run(1f);
        MoveTo(0);
        var animal = ZaziZazuManager.Instance!.zaziZazuAnimals[1];
        var (before, aMinute) = (animal.exp, animal.GrowExp);
        // Only the ten minutes beyond the growing time bring experience, so the gain is exactly
        // ten times GrowExp. An offset counted as elapsed time would change it.
        Clock.Source.Advance(animal.category.growTime + 10 * 60);
        OpenLittleFarm();
        Assert.Equal(10 * aMinute, animal.exp - before);

        static MarketStarNpcTaskItem Visit() => MarketStarNpcManager.Instance!.getTaskList().taskList.Find(static visit => visit.NpcID == 0)!;
    }

    [Fact]
    public void ADayThatComesTwiceBringsNothingTwiceAndTheNextOneComesAsUsual()
    {
        const int First = 1;
        HUD.SetCurrency("level", 6);
        FamilyBook.Instance!.Ask(Valley.Families.First(static one => one.Level <= Valley.Rules.Families.OpenUpToLevel));
        MoveTo(9);
        Game.Skip(8 * WQTime.HOUR);
        Game.Run(1f);
        // It is one o'clock on Saturday there, and Friday afternoon here.
        while (SocialDailyBonusManager_New.Instance!.SpinsLeft > 0)
            SocialDailyBonusManager_New.Instance.ChoosePrize();
        SuperMarketMgr.AddIncome(1_000_000);
        SeafarerManager_New.Instance!.SpeedUpNextGlobalOfferTime();
        Assert.True(FamilyBook.Instance.HandIn(FamilyBook.Instance.Tasks[0].id));
        FamilyTaskContent.CountOpened(FamilyTaskContent.Today);
        SignInRecord.Sign(First, Clock.LocalNow.Date);
        Assert.Equal((0, true, 19, 1, false), Daily());

        // The local date falls back from Saturday to Friday, and the counts used up on Saturday
        // must stay used up.
        MoveTo(0);
        Game.Run(1f);
        Assert.Equal((0, true, 19, 1, false), Daily());
        Assert.Equal((First, 0), SignInRecord.Week(Clock.LocalNow, 7));
        // Friday 16:00 plus nine hours is one o'clock on Saturday here, so the turns, calls, tasks
        // and boxes are renewed.
        Game.Skip(9 * WQTime.HOUR);
        Game.Run(1f);
        Assert.Equal((SocialDailyBonusManager_New.TOTALROUND, false, 20, 0, true), Daily());
        Game.Skip(WQTime.DAY);
        Assert.Equal((First, 1), SignInRecord.Week(Clock.LocalNow, 7));

        // Reading the counts also acts on the game: BeginDay runs first, and the family's task
        // list is replaced on each call. The income must survive BeginDay while the day is still
        // the same.
        static (int Turns, bool IsSaleCounted, int Calls, int HandedIn, bool AreBoxesReady) Daily()
        {
            SuperMarketMgr.Instance.BeginDay();
            FamilyInfoMgr.Instance.mFamilyTask.Clear();
            FamilyInfoMgr.Instance.mFamilyTask.Add(new FamilyTask(FamilyTask.Feed, 10, 10, 0, ""));
            return (
                SocialDailyBonusManager_New.Instance!.SpinsLeft, SuperMarketMgr.Instance.mTodayIncome >= 1_000_000,
                SeafarerManager_New.Instance!.RefreshesLeft, FamilyBook.Instance!.Tasks.Sum(static task => task.given), FamilyTaskContent.IsBoxReady);
        }
    }

    /// <summary>
    /// A custom zone made this way has a fixed offset and no daylight saving, so the hours skipped
    /// in the tests add up exactly.
    /// </summary>
    private static void MoveTo(int hours) =>
        Clock.TimeZone = TimeZoneInfo.CreateCustomTimeZone($"{hours}", TimeSpan.FromHours(hours), $"{hours}", $"{hours}");

    /// <summary>
    /// The game runs on after the request so that the dialog's instance exists when the caller uses
    /// it.
    /// </summary>
    private void OpenLittleFarm()
    {
        ZaziZazuManager.OpenZaziZazuDialog();
        Game.Run(5f);
    }
}
