/*
 * Checks signing in through an account server, which a local web server plays here. Serve sets the
 * answer for a path and logs each request in asked, so the tests can compare both the outcome and
 * the exact calls. Without a known account, AccountCenter first registers a guest and then logs in
 * with the name and password it received.
 */
using System.Text;
using QXMondraPlugin;
using Shopvane.LocalServices;

namespace Shopvane.NetTests;

/// <summary>If the settings name an account server, it decides who plays.</summary>
public sealed class AccountServerTests : ServicesTest
{
    /// <summary>
    /// xUnit creates a new instance for each test, so the log starts empty every time.
    /// </summary>
    private readonly List<string> asked = [];

    [Fact]
    public void NewPlayerGetsAnAccountAndSignsInWithItAgain()
    {
        Serve("quickReg", """{"status":1,"content":{"uname":"guest_7","password":"secret7"}}""");
        Serve("login", """{"status":1,"content":{"uid":"412345678","token":"t"}}""");
        ServiceAddresses.Current = ServiceAddresses.Current with { AccountServer = LocalWebServer.Address + "user/" };
        var center = new AccountCenter();
        Assert.True(Answer<bool>(center.Login));
        Assert.Equal(("412345678", "t", "guest_7"), (center.KelbId, center.Token, center[0].Username));

        // A new AccountCenter must find the guest account that the first one stored, so the log
        // below shows a second login but no second quickReg.
        center = new AccountCenter();
        Assert.True(Answer<bool>(center.Login));
        Assert.Equal(["user/quickReg ", "user/login uname=guest_7&password=secret7", "user/login uname=guest_7&password=secret7"], asked);

        // A refused login clears the token but keeps the account, so it can be tried again later.
        Serve("login", """{"status":0,"msg":"unknown"}""");
        Assert.False(Answer<bool>(center.Login));
        Assert.Equal(("", 1), (center.Token, center.Count));
    }

    /// <summary>The account server didn't answer at the start. The game keeps asking.</summary>
    [Fact]
    public void FailedSignInIsRetriedAtTheNextConnection()
    {
        Serve("quickReg", """{"status":1,"content":{"uname":"guest_7","password":"secret7"}}""");
        Serve("login", """{"status":0}""");
        ServiceAddresses.Current = ServiceAddresses.Current with { AccountServer = LocalWebServer.Address + "user/", GameServer = "127.0.0.1:1" };
        (GameCenter.Sdk, SocialNet.UserID) = (new LocalPublisher(), 400_000_007);
        Prefs.SetString(GameRegister.PLAYERKEY_ADDRESSKEY, "400000007");
        var center = new SceneObject("GameCenter").Add<GameCenter>();
        WaitFor(() => center.gotParamPacks);
        Assert.False(center.IsKelbIdTokenValide() || GameCenter.IsAccountNew);

        Serve("login", """{"status":1,"content":{"uid":"412345678","token":"t"}}""");
        // Sending anything makes the game connect, and that triggers the retry. The good answer
        // has to be served before this.
        new SceneObject("Session").Add<SocketManager>().TrySend(static _ => { });
        WaitFor(center.IsKelbIdTokenValide);
        Assert.Equal((412_345_678UL, "t", true), (center.kelbId, center.token, GameCenter.IsAccountNew));
    }

    /// <summary>
    /// An underscore is allowed inside a name but not at its start, and not in a password. Spaces
    /// and letters such as ä are refused. The check returns a message, and an empty one means that
    /// the input is fine.
    /// </summary>
    [Theory]
    [InlineData("anna_1", "pass1", true)]
    [InlineData("_anna", "pass1", false)]
    [InlineData("an na", "pass1", false)]
    [InlineData("änna", "pass1", false)]
    [InlineData("anna", "pass_1", false)]
    [InlineData("anna", "", false)]
    public void InvalidNamesAndPasswordsAreRejected(string name, string password, bool isGood) =>
        Assert.Equal(isGood, AccountCenter.CheckLoginAccount(name, password).Length == 0);

    /// <summary>
    /// Serving the same name again replaces the earlier answer, which is how the tests turn a login
    /// from success to failure or back. A request without a body is logged with nothing after the
    /// space, as in "user/quickReg ".
    /// </summary>
    private void Serve(string what, string answer) => StandIns.Web.Add("user/" + what, request =>
    {
        asked.Add($"user/{what} {request.Content?.ReadAsStringAsync().Result}");
        return Encoding.UTF8.GetBytes(answer);
    });
}
