/*
 * Signs in through QXAuth against a local account service and checks the session, the stored key
 * and the player ids that result. Begin builds a service from its accounts and calls, and the web
 * handler looks up the service field at each request, so a test can replace the service while the
 * game runs. SignIn turns the callback into a plain return value by waiting for it. Some tests
 * then override single service methods to feed the game prepared answers.
 */
using QX.Vdk;
using Shopvane.LocalServices;

namespace Shopvane.FrameworkTests;

/// <summary>The services recognise this computer, even if they forget it or leave it unanswered.</summary>
public sealed class SignInTests : GameTest
{
    private readonly LocalWebServer web = new();
    private LocalServiceCalls service;
    /// <summary>
    /// Read through a lambda whenever the accounts need it, so a new value counts from the next
    /// sign-in on without a new service.
    /// </summary>
    private string player = "4711";

    public SignInTests()
    {
        Secrets.Open(null);
        HTTP.Request.Handler = web;
        ServiceAddresses.Current = new ServiceAddresses { ServiceCalls = LocalWebServer.Address + "calls" };
        DeviceInfo.Current = DeviceInfo.Current with { IsOnline = true };
        // The handler is registered before the field is set, which works because no request
        // arrives until a test signs in.
        web.AddLater("calls", request => service!.Answer(request));
        service = Begin();
    }

    [Fact]
    public void AComputerIsRegisteredOnceAndRecognisedAfterwards()
    {
        var first = SignIn(out _)!;
        Assert.Equal((player, VDKSNID.Anonymous), (first.PlayerId, first.SnId));
        QXUsersessionManager.Reset();
        var again = SignIn(out _)!;
        Assert.Equal((first.Qid, player), (again.Qid, again.PlayerId));
        // The account number stays the same while each sign-in gets a token of its own. That token
        // must not appear in the text of the session or key, nor in the stored accounts.
        Assert.NotEqual(first.SessionToken, again.SessionToken);
        Assert.DoesNotContain(again.SessionToken, $"{again} {QXUserKeyStore.Stored}");
        Assert.DoesNotContain(again.SessionToken, Secrets.Get("LocalAccounts")!);

        // The storage folder, which decides who the player is, was changed in the settings.
        player = "99";
        Assert.Equal("99", SignIn(out _)!.PlayerId);
    }

    [Fact]
    public void AComputerThatTheServiceForgotIsRegisteredAgain()
    {
        var before = SignIn(out _)!.Qid;
        // Emptying the store and building a new service together make it forget: the new one
        // starts from the empty store.
        Secrets.Set("LocalAccounts", "{}");
        service = Begin();
        var after = SignIn(out _)!;
        // The account is new, but the player id stays, since it comes from the player field and
        // not from the account.
        Assert.NotEqual(before, after.Qid);
        Assert.Equal(player, after.PlayerId);
    }

    [Theory]
    [InlineData(AnswerKind.Never, "timeout exceeded")]
    [InlineData(AnswerKind.Wrong, "corrupt response")]
    public void AFailedSignInCanBeRetriedWithTheSameKey(AnswerKind kind, string reason)
    {
        web.Answers["calls"] = kind;
        // Kept so that the retry gets the normal waiting time back after the shortened one.
        var patience = DaduRequestV2.Patience.Value;
        // All other answers may take longer on a busy computer.
        if (kind == AnswerKind.Never)
            DaduRequestV2.Patience.Value = 1f;
        Assert.Null(SignIn(out var error));
        Assert.Equal(reason, error);
        Assert.Null(DaduClientV2.Singleton.CurrentSessionObject);
        // The key is already stored although the sign-in failed. The retry must use it again, or
        // the computer would end up with a second key.
        var key = QXUserKeyStore.Stored!.Userkey;
        // The retry reaches the service twice and must still give one valid session.
        web.Answers["calls"] = AnswerKind.Twice;
        DaduRequestV2.Patience.Value = patience;
        Assert.NotNull(SignIn(out _));
        Assert.Equal(key, QXUserKeyStore.Stored!.Userkey);
    }

    /// <summary>If accounts without a network counted, this player would look like several.</summary>
    [Fact]
    public void AccountsWithoutANetworkAreIgnored()
    {
        SignIn(out _);
        service.Add("PlayerId.getNetworkIds", static (_, _) => new OrderedMap());
        // Of the three accounts only the first counts, its network being given as the text "1".
        // The second has no snId, and the third has one but a qid of 0.
        service.Add("PlayerId.get", static (_, _) =>
            Json.Read("""{"list":[{"networkId":{"snId":"1","qid":5},"otherNetworkIds":[{"qid":6},{"snId":13,"qid":0}]}]}"""));
        var tool = new WQIdentityTool();
        bool? isWhole = null;
        tool.GetAssociations("5", whole => isWhole = whole);
        WaitFor(() => isWhole is not null);
        Assert.Equal([new QidSnid(5, VDKSNID.Facebook)], tool.Identities);
    }

    /// <summary>
    /// Each entry is an account and its player id. With own 300 and other 200 the result is 200,
    /// and the flag is true because the id belongs to another account. Without an entry for "own"
    /// there is no id, however low the others are.
    /// </summary>
    [Theory]
    [InlineData("own 300, other 200", "200", true)]
    [InlineData("own 200, other 300", "200", false)]
    [InlineData("other 200, third 300", null, false)]
    public void TheLowestPlayerIdIsUsedIfTheAccountItselfHasPlayed(string accounts, string? expected, bool isNoted)
    {
        SignIn(out _);
        var players = new OrderedMap();
        foreach (var account in accounts.Split(", "))
            players[account.Split(' ')[0]] = new OrderedMap { ["playerId"] = account.Split(' ')[1] };
        service.Add("PlayerId.get", (_, _) => new OrderedMap
        {
            ["list"] = new List<object?>
            {
                new OrderedMap
                {
                    ["networkId"] = new OrderedMap { ["qid"] = "own" },
                    ["playerIds"] = new OrderedMap { [DeviceInfo.Current.AppId] = players },
                },
            },
        });
        PlayerIds.Entry? found = null;
        PlayerIds.Get(["own"], (all, _) => found = all!["own"]);
        WaitFor(() => found is not null);
        Assert.Equal(new PlayerIds.Entry(expected, isNoted), found);
    }

    [Fact]
    public void ASessionIsReadAsItWasWritten()
    {
        var written = new Dictionary<string, string>();
        new QXUsersession(VDKSNID.Facebook, "app") { Qid = 9, UserId = "mara", SessionToken = "t" }.FillDictionary(written);
        var read = new QXUsersession(QXUsersessionManager.StringToSnId(written["snAppId"]), written);
        Assert.Equal((VDKSNID.Facebook, 9, "mara", "t", "app"), (read.SnId, read.Qid, read.UserId, read.SessionToken, read.VliveAppId));
        // A number without a network and a missing text both become Anonymous instead of throwing.
        Assert.Equal([VDKSNID.Facebook, VDKSNID.Anonymous, VDKSNID.Anonymous], new[] { "Facebook", "99", null }.Select(QXUsersessionManager.StringToSnId));
        // Unlike an unknown network, a missing qid is an error, as a session can't do without its
        // account.
        written.Remove("qid");
        Assert.Throws<FormatException>(() => new QXUsersession(VDKSNID.Facebook, written));
    }

    private LocalServiceCalls Begin()
    {
        var accounts = new LocalAccounts(() => player);
        var calls = new LocalServiceCalls(accounts.IsSession);
        accounts.AddTo(calls);
        return calls;
    }

    private QXUsersession? SignIn(out string? error)
    {
        (QXUsersession? Session, string? Error)? answer = null;
        QXAuth.Authenticate((session, problem) => answer = (session, problem));
        WaitFor(() => answer is not null);
        error = answer!.Value.Error;
        return answer.Value.Session;
    }
}
