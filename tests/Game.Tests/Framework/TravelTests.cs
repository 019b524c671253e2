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
        Clock.Source.Advance(animal.category.growTime + 10 * 60);
        OpenLittleFarm();
        Assert.Equal(10 * aMinute, animal.exp - before);

        static MarketStarNpcTaskItem Visit() => MarketStarNpcManager.Instance!.getTaskList().taskList.Find(static visit => visit.NpcID == 0)!;
    }

    private static void MoveTo(int hours) =>
        Clock.TimeZone = TimeZoneInfo.CreateCustomTimeZone($"{hours}", TimeSpan.FromHours(hours), $"{hours}", $"{hours}");

    private void OpenLittleFarm()
    {
        ZaziZazuManager.OpenZaziZazuDialog();
        Game.Run(5f);
    }
}
