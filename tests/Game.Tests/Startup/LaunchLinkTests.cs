/*
 * Drives a running game through invitation links kept in Prefs under LaunchLinks.Received, and
 * watches when that key disappears and what reaches the local web server's viral.php. The key is
 * the state to follow: a test writes a link, lets game time pass and expects the key to go once
 * the invitation has been answered properly. All tests share one StartedGame, so sign-in,
 * preferences and web answers carry over from one test to the next.
 */
using QX.Vdk;
using Shopvane.LocalServices;

namespace Shopvane.StartupTests;

/// <summary>A player who starts the game through a friend's link thanks that friend once.</summary>
public sealed class LaunchLinkTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void LaunchLinkSurvivesRestoringSavedPreferences()
    {
        WQGameManager.Instance!.SaveUserBlob(saveImmediate: true);
        // Written after the save, so a restore that dropped keys set since then would lose it.
        Prefs.SetString(LaunchLinks.Received, "no link");
        SavedPreferences.Restore();
        Assert.True(Prefs.HasKey(LaunchLinks.Received));
    }

    [Fact]
    public void OnlyInvitationLinksFromOurOwnSiteAreAccepted()
    {
        var accepted = new List<string>();
        WQVRuntime.Current["WebViralURL"] = LocalWebServer.Address + "viral.php";
        StandIns.Web.Add("viral.php", request =>
        {
            accepted.Add(request.Content!.ReadAsStringAsync().Result);
            return """{"tom":{"resultCode":"SUCCESS"}}"""u8.ToArray();
        });
        JourneySteps.All["account"]("Ann");
        game.WaitFor(static () => SocialManager.IsConnected, "The player is not signed in");
        StandIns.Web.Answers["viral.php"] = AnswerKind.Never;
        string[] links =
        [
            "no link",
            LocalWebServer.Address + "viral.php?a=1&a=2",
            "https://elsewhere.example/viral.php?viralId=eve",
            LocalWebServer.Address + "other?viralId=eve",
            "fb1://x?target_url=" + Uri.EscapeDataString(LocalWebServer.Address + "viral.php?viralId=tom"),
        ];
        // Each link overwrites the one before. Just the last stays pending: its escaped target_url
        // holds viral.php?viralId=tom.
        foreach (var link in links)
        {
            Prefs.SetString(LaunchLinks.Received, link);
            game.Run(1.5f);
        }
        game.Run(10f);
        Assert.Empty(accepted);
        // A wrong answer must keep the key, and the right one removes it. Clearing the list in
        // each round means the final check counts the requests of the last round alone.
        foreach (var kind in (AnswerKind[])[AnswerKind.Wrong, AnswerKind.Right])
        {
            Assert.True(Prefs.HasKey(LaunchLinks.Received), "The invitation is lost because nobody has answered it");
            accepted.Clear();
            StandIns.Web.Answers["viral.php"] = kind;
            game.WaitFor(() => accepted.Count > 0, "Nobody is thanked", 60f);
            game.Run(5f);
        }
        Assert.Equal(["viralId=tom"], accepted);
        Assert.False(Prefs.HasKey(LaunchLinks.Received));
    }

    [Fact]
    public void AnAcceptedInvitationBringsAFriendEvenIfTheProgramIsKilledAtOnce()
    {
        game.SaveAndRestart();
        game.GoToTheFarm();
        JourneySteps.All["account"]("Ann");
        game.WaitFor(static () => SocialManager.IsConnected, "The player is not signed in");
        // A stranger, so the friendship can't have existed before the invitation.
        var host = Valley.Strangers.First().Id;
        Prefs.SetString(LaunchLinks.Received, $"http://shopvane.invalid/viral.php?viralId={host}");
        game.WaitFor(static () => !Prefs.HasKey(LaunchLinks.Received), "The invitation is not accepted");
        // Unlike SaveAndRestart, this doesn't save first, so the friend must already be stored
        // when the key vanishes.
        game.KillAndRestart();
        game.GoToTheFarm();
        Assert.Contains(Valley.Friends, one => one.Id == host);
    }
}
