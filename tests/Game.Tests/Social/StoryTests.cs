using System.Numerics;
using Shopvane.LocalServices;

namespace Shopvane.SocialTests;

/// <summary>What the player's friends on the network are told.</summary>
public sealed class StoryTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void FriendsAreToldOnlyNotableNewsAndOnlyUpToADailyLimit()
    {
        var told = new List<string>();
        void Note(string action, string type, string path) => told.Add(path);
        WQEngineNotifications.StoryPostedEvent += Note;
        try
        {
            JourneySteps.For(game)["level"]("5");
            game.Run(1f);
            Tell("Misc_join_farmclub");
            Assert.Empty(told);

            JourneySteps.All["account"]("Ann");
            game.WaitFor(static () => SocialManager.IsConnected, "The player is not signed in");
            WQGameNotifications.RaiseRiverMaidAwardPrize("coin", 5);
            WQGameNotifications.RaiseRiverMaidAwardPrize("key", 5);
            game.Run(0.5f);
            Assert.Equal(["PrizeWheel_win_key"], told);
            for (var i = 0; i < 40; i++)
                Tell("Misc_join_farmclub");
            Assert.Equal(15, told.Count);

            LocalMail.OpenAll(Vector3.Zero);
            game.Skip(WQTime.DAY);
            game.Run(1f);
            Assert.Single(LocalMail.Letters, static letter => letter.Text.StartsWith("Gems from the wheel!", StringComparison.Ordinal));

            // Saving and restoring stands for a restart, which begins the next day's count.
            FacebookStoryManager.Instance!.RestoreFromBlobData(Json.ReadMap(Json.Write(FacebookStoryManager.Instance.GetBlobDataToSave()))!);
            SocialManager.TellsStories = false;
            Tell("Misc_join_farmclub");
            Assert.Equal(15, told.Count);
            SocialManager.TellsStories = true;
            Tell("Misc_join_farmclub");
            Assert.Equal(16, told.Count);
        }
        finally
        {
            WQEngineNotifications.StoryPostedEvent -= Note;
        }
    }

    private void Tell(string story)
    {
        FacebookStoryManager.Instance!.PostStory(story);
        game.Run(0.1f);
    }
}
