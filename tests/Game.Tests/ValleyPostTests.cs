using System.Numerics;
using Shopvane.LocalServices;

namespace Shopvane.Tests;

/// <summary>What neighbours write, and how much of it waits after a long time away.</summary>
public sealed class ValleyPostTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Theory]
    [InlineData(0, 1, "")]
    [InlineData(2, 3, "")]
    [InlineData(4, 3, "Three days without you!")]
    [InlineData(400, 3, "There you are!")]
    public void OfALongTimeAwayOnlyTheLastDaysSendSeeds(int away, int seeds, string first)
    {
        JourneySteps.For(game)["level"]("5");
        LocalMail.OpenAll(Vector3.Zero);
        // No feast, and no day of parcels.
        game.Skip((float)(new DateTime(2027, 5, 3, 12, 0, 0) - Clock.LocalNow).TotalSeconds);
        LocalMail.OpenAll(Vector3.Zero);
        ValleyPost.Deliver(Valley.DayOf(Clock.LocalNow), away, []);
        Assert.StartsWith(first, LocalMail.Letters[^1].desc, StringComparison.Ordinal);
        Assert.All(LocalMail.Letters, static letter => Assert.All(letter.Rewards, static reward => Assert.True(reward.amount > 0 && ItemManager.Instance!.GetItem(reward.key) is not null)));
        // A neighbour who gives on two days may write the same again: then it is one letter with two seeds.
        Assert.Equal(seeds, LocalMail.Letters.SelectMany(static letter => letter.Rewards).Where(static reward => reward.key == "speedseed").Sum(static reward => reward.amount));
    }

    [Fact]
    public void WhoGotHelpWritesOnceTheNextDay()
    {
        JourneySteps.For(game)["level"]("5");
        game.Run(1f);
        ValleyBook.Instance!.Promise("thanks-help", 1002);
        ValleyBook.Instance.Promise("thanks-help", 1002);
        LocalMail.OpenAll(Vector3.Zero);
        game.Run(1f);
        Assert.Equal(0, LocalMail.Count);
        game.Skip(WQTime.DAY);
        game.Run(1f);
        var thanks = Assert.Single(LocalMail.Letters, static letter => letter.desc.EndsWith("\nSuki", StringComparison.Ordinal) && letter.Rewards is [{ key: "coin" }]);
        Assert.True(thanks.Rewards[0].amount > 1);
    }
}
