/*
 * Runs guild calls through the client classes in GuildsV2 and, for other players, straight against
 * the local service. Tests of the client replace the service's answers through Record or a web
 * handler, then look at the requests or at the callback's arguments. Tests of the service let
 * requests through to StandIns.Guilds, where Ask can act as any player. StandIns, ServiceAddresses
 * and DaduClientV2 are reached through static members, so their state has to be set before the
 * call that depends on it.
 */
using System.Text;
using QX.Vdk;
using QX.Vdk.GuildsModelV2;
using Shopvane.LocalServices;

namespace Shopvane.FrameworkTests;

/// <summary>Guilds, from the client's calls to what the service on this computer allows.</summary>
[Trait("Process", "Neighbours")]
public sealed class GuildServiceTests : ServicesTest
{
    /// <summary>
    /// These are constants because the InlineData attributes below need them at compile time.
    /// </summary>
    private const string Neighbour = "7", Stranger = "8";

    /// <summary>
    /// Filled by the handler that Record installs, one entry per request in the order of arrival.
    /// </summary>
    private readonly List<string> asked = [];

    public GuildServiceTests()
    {
        // Answers is reached statically, so a failure kind set by one test could otherwise reach
        // the next.
        StandIns.Web.Answers.Clear();
    }

    [Fact]
    public void GuildCallsSendTheExpectedRequests()
    {
        // The answer carries no data; this test looks at the requests and ignores the results.
        Record("""{"status":"success","code":"SUCCESS"}""");
        Wait<CreatedObject<FullGuildDataModel>>(done => GuildsV2.Guild.Create(new GuildCreateParameters("Oaks", "Trees"), done));
        Wait<GenericDataModel>(static done => GuildsV2.Guild.Meta.GetSubset("a/b", ["a", "b"], done));
        Wait<GuildDataModel>(static done => GuildsV2.Guild.Meta.Put("1", null, done));
        Wait<GuildDataModel>(static done => GuildsV2.Guild.MetaGroup.Delete("1", "group", "7", done));
        Wait<GuildCurrencyTransactionDataModel>(static done =>
            GuildsV2.Guild.Currencies.PostTransaction("1", new CurrencyActionParameters("stars", 5, ""), done));
        // With null for the player, the request names the signed-in one.
        Wait<GuildMembersDataModel>(static done => GuildsV2.Members.RemovePlayerFromGuild("1", null, done));
        Wait<GuildPendingUsersDataModel>(static done => GuildsV2.Pending.Get("1", 20, 10, true, done));
        Wait<GenericDataModel>(static done => GuildsV2.Player.Currencies.Put("7", "1", new OrderedMap { ["stars"] = 3 }, done));
        // With queryMode off, the request carries escape=true and the hyphen in the custom field
        // gets a backslash, which JSON writes doubled. Arguments that are null are left out of the
        // address.
        Wait<SearchResultSet<GuildDataModel>>(static done => GuildsV2.Search.SearchByGuildName(
            "橡树 a-b", queryMode: false, null, 0, 10, new() { ["language"] = "a-b" }, new() { ["memberCount"] = new(1, 16) },
            [new("memberCount", Descending: true), new("name", Descending: false)], null, done));
        Wait<SearchResultSet<GuildDataModel>>(static done =>
            GuildsV2.Search.SearchByGuildName("*", queryMode: true, null, null, null, null, null, null, null, done));
        // An entry is the method, the path and the body, so requests without a body end in a
        // space. In the first entry, the space before the last brace keeps the raw string from
        // reading two braces as the end of an interpolation, and Replace takes it out again. Only
        // the searches are unescaped before comparing; the others must show their escapes, such as
        // %2F for the slash inside an id.
        Assert.Equal(
            [
                $$"""POST guild {"description":"Trees","name":"Oaks","creatorPlayerId":"{{Me}}","meta":{} }""".Replace(" }", "}"),
                "GET guild/a%2Fb/meta/a%2Cb ",
                "PUT guild/1/meta ",
                "DELETE guild/1/meta/group/7 ",
                """POST guild/1/currencies/transaction [{"amount":5,"name":"stars"}]""",
                $"DELETE guild/1/members/player/{Me} ",
                "GET guild/1/pending?offset=20&limit=10&excludeOtherGuildMembers=true ",
                """PUT player/7/guild/1/currencies {"stars":3}""",
                "GET guild/search?" + string.Join('&',
                    "search=橡树 a-b", "offset=0", "limit=10",
                    """customFields={"language":"a\\-b"}""", """customRanges={"memberCount":[1,16]}""",
                    """sortFields=[{"memberCount":"DESC"},{"name":"ASC"}]""", "escape=true "),
                "GET guild/search?search=* ",
            ],
            asked.Select(static one => one.StartsWith("GET guild/search", StringComparison.Ordinal) ? Uri.UnescapeDataString(one) : one));
    }

    /// <summary>
    /// The status decides the result and the code is looked up separately, with regard to case:
    /// "success" in small letters succeeds but gives UNKNOWN. Fields of the wrong type cost the
    /// data, not the success, so the id is null there. An answer that isn't a JSON object counts as
    /// a network failure, and an empty one as OFFLINE.
    /// </summary>
    [Theory]
    [InlineData("""{"status":"success","code":"SUCCESS","data":{"guildId":"3","inviteStatus":"closed","currencies":{"stars":2.5}}}""",
        GuildsV2.Result.Success, ResultCode.SUCCESS, "3")]
    [InlineData("""{"status":"fail","code":"GUILD_IS_FULL","message":"no"}""",
        GuildsV2.Result.MethodFail, ResultCode.GUILD_IS_FULL, null)]
    [InlineData("""{"status":"success","code":"success","data":{"guildId":"3"}}""",
        GuildsV2.Result.Success, ResultCode.UNKNOWN, "3")]
    [InlineData("""{"status":"success","code":"SUCCESS","data":{"guildId":"3","members":5,"memberCount":"many"}}""",
        GuildsV2.Result.Success, ResultCode.SUCCESS, null)]
    [InlineData("[]",
        GuildsV2.Result.NetworkFail, ResultCode.UNKNOWN, null)]
    [InlineData("",
        GuildsV2.Result.NetworkFail, ResultCode.OFFLINE, null)]
    public void GuildAnswerStatusAndCodeDecideTheResult(string answer, GuildsV2.Result result, ResultCode code, string? id)
    {
        Record(answer);
        var end = Wait<GuildDataModel>(static done => GuildsV2.Guild.Get("3", done));
        Assert.Equal((result, code, id), (end.Result, end.ResponseCodeAsEnum, end.ResponseContainer?.SingleItem?.GuildId));
    }

    [Fact]
    public void InvalidListEntriesAreReadAsNull()
    {
        // The 5 isn't an object, but it keeps its place as null, so the entries after it don't
        // move up.
        var items = ResponseContainer<GuildIdDataModel>.FromJson("""{"data":[{"guildId":"1"},5,{"guildId":"2"}]}""")!.ListOfItems!;
        Assert.Equal(["1", null, "2"], items.Select(static item => item?.GuildId));
    }

    [Fact]
    public void SessionTokenIsSentOnlyToTheMainHost()
    {
        var host = ServiceAddresses.Current.MainHost;
        var headers = new List<string>();
        StandIns.Web.Add("guilds/", request =>
        {
            // Notes the authorization and whether a player-id header is there. A request without
            // authorization therefore begins with a space.
            headers.Add($"{request.Headers.Authorization} {request.Headers.Contains("player-id")}");
            return null;
        });
        Wait<GuildDataModel>(static done => GuildsV2.Guild.Get("3", done));
        // The guild service keeps its address while the main host gets another name, so the same
        // call now goes to a host that isn't the main one.
        ServiceAddresses.Current = ServiceAddresses.Current with { MainHost = "api.example" };
        // The main host's name appears in the path here, which must not be enough to get the token
        // sent. The player-id header goes along instead.
        Wait<GuildDataModel>(static done => GuildsV2.Guild.Get("api.example", done));
        Assert.NotEqual("api.example", host);
        Assert.Equal([$"Token {DaduClientV2.Singleton.CurrentSessionObject!.SessionToken} False", " True"], headers);
    }

    [Fact]
    public void GuildCallFailsAtOnceWhenNotSignedIn()
    {
        DaduClientV2.Singleton.CurrentSessionObject = null;
        GuildsV2.CallbackArgs? end = null;
        // There is no waiting here: the callback has to run before Get returns, or end would still
        // be null.
        GuildsV2.Config.Get(args => end = args);
        Assert.Equal((GuildsV2.Result.NetworkFail, "OFFLINE", 0), (end?.Result, end?.ResponseCode, end?.HttpStatus));
    }

    [Fact]
    public void GuildCanBeFoundedJoinedAndLeft()
    {
        var oaks = new GuildCreateParameters("Oaks", "Trees") { InviteStatus = GuildInviteStatus.CLOSED, Meta = new() { ["levelRequirement"] = 12 } };
        var founded = Wait<CreatedObject<FullGuildDataModel>>(done => GuildsV2.Guild.Create(oaks, done));
        Assert.Equal(ResultCode.CREATE_SUCCESS, founded.ResponseCodeAsEnum);
        var id = founded.ResponseContainer!.SingleItem!.Object!.Guild!.GuildId!;

        // The guild is closed, so this request only puts the neighbour on the waiting list.
        Assert.Equal("REQUEST_JOIN_CLOSED_GUILD_SUCCEEDED", Ask(Neighbour, "POST", $"guild/{id}/pending/player/{Neighbour}"));
        var waiting = Wait<GuildPendingUsersDataModel>(done => GuildsV2.Pending.Get(id, null, null, null, done)).ResponseContainer!.SingleItem!.Users!;
        Assert.Equal(Neighbour, waiting.Single().PlayerId);
        // The same call made by the guild's leader for a waiting player lets that player in.
        Wait<GuildMembersDataModel>(done => GuildsV2.Pending.PostRequestOrInvite(id, Neighbour, done));
        Ask(Neighbour, "PUT", $"player/{Neighbour}/currencies", new OrderedMap { ["stars"] = 9 });
        // Null for player and guild means the signed-in player's own currencies. With the
        // neighbour's 9 stars, the members now have 4 + 9 = 13.
        Wait<GenericDataModel>(static done => GuildsV2.Player.Currencies.Put(null, null, new OrderedMap { ["stars"] = 4 }, done));

        // After a restart, the service still knows the guild, and finds it by what its members have earned.
        ServiceMemory.Finish();
        // A new instance has nothing but what was stored, which makes it stand for the restarted
        // service.
        var later = new LocalGuilds();
        // Both ends of a range belong to it: 12 lies in [12,20], and [13,13] fits just the sum of
        // 13 stars. The search finds "Oaks" by a part of its name, whatever the case.
        const string Search = """guild/search?search=oak&escape=true&customRanges={"levelRequirement":[12,20],"stars":[13,13]}""";
        var found = (OrderedMap)later.Ask(Stranger, "GET", Search)["data"]!;
        Assert.Equal("Oaks", ((OrderedMap)((List<object?>)found["resultSet"]!).Single()!)["name"]);

        // The founder leaves first, so the leader's role must pass to the neighbour who remains.
        Wait<GuildMembersDataModel>(done => GuildsV2.Members.RemovePlayerFromGuild(id, null, done));
        var left = Wait<GuildMembersDataModel>(done => GuildsV2.Members.Get(id, done)).ResponseContainer!.SingleItem!.Members!.Single();
        Assert.Equal((Neighbour, true), (left.PlayerId, left.Roles!.Contains("LEADER")));
        // BelongsTo isn't the same as being in the member list: it still holds for the player who
        // has just left.
        Assert.True(StandIns.Guilds.BelongsTo(Me, id));
        // When the last member goes, the guild goes too.
        Ask(Neighbour, "DELETE", $"guild/{id}/members/player/{Neighbour}");
        Assert.Equal("GUILD_NOT_FOUND", Ask(Neighbour, "GET", "guild/" + id));
    }

    /// <summary>It doesn't matter how much has happened at either computer.</summary>
    [Fact]
    public void AGameFromAnotherComputerBringsItsGuilds()
    {
        Ask(Me, "POST", "guild", new OrderedMap { ["name"] = "Oaks", ["creatorPlayerId"] = Me });
        // Taken while the guild exists. What follows empties both the service's memory and the
        // preferences, so the copy is the one place left that knows it.
        var saved = Prefs.Copy(static _ => true);
        new ServiceMemory("guilds").Forget();
        Prefs.DeleteAll();
        var elsewhere = new LocalGuilds();
        // Five changes here against one in the saved game: the service must not keep its own state
        // for being the busier one.
        for (var stars = 0; stars < 5; stars++)
            elsewhere.Ask(Neighbour, "PUT", $"player/{Neighbour}/currencies", new OrderedMap { ["stars"] = stars });
        Prefs.Replace(static _ => true, saved);
        // The service was created before the saved game came in, so it has to notice the replaced
        // preferences by itself.
        Assert.Equal("1", elsewhere.GuildIdOf(Me));
    }

    /// <summary>
    /// Player 1 founds guild 1 and the neighbour joins it before each case. Order matters where two
    /// rules apply: player 1 asks for a name that is taken, but is refused for being in a guild
    /// already. Player 9 is in none and so gets as far as the name.
    /// </summary>
    [Theory]
    [InlineData(Neighbour, "PUT", "guild/1/meta", "PERMISSION_DENIED")]
    [InlineData(Neighbour, "PUT", "guild/1/meta/membersData", "PERMISSION_DENIED")]
    [InlineData(Neighbour, "PUT", "guild/1/members/player/7/role/LEADER", "PERMISSION_DENIED")]
    [InlineData(Neighbour, "DELETE", "guild/1/members/player/1", "PERMISSION_DENIED")]
    [InlineData(Neighbour, "GET", "guild/1/pending", "PERMISSION_DENIED")]
    [InlineData(Neighbour, "PUT", "player/1/currencies", "PERMISSION_DENIED")]
    [InlineData(Neighbour, "GET", "player/1/start", "PERMISSION_DENIED")]
    [InlineData(Neighbour, "POST", "config", "PERMISSION_DENIED")]
    [InlineData(Stranger, "POST", "guild/1/pending/player/7", "PERMISSION_DENIED")]
    [InlineData(Neighbour, "POST", "guild/1/pending/player/7", "PLAYER_ALREADY_IN_GUILD")]
    [InlineData("1", "PUT", "guild/1/members/player/1/role/KING", "GUILD_ROLE_NOT_ALLOWED")]
    [InlineData("1", "DELETE", "guild/1/members/player/1/role/LEADER", "GUILD_MEMBER_IS_LAST_PERSON")]
    [InlineData("1", "DELETE", "guild/1", "GUILD_IS_NOT_EMPTY")]
    [InlineData("1", "POST", "guild", "PLAYER_ALREADY_IN_GUILD")]
    [InlineData("9", "POST", "guild", "GUILD_NAME_IN_USE")]
    public void ForbiddenGuildActionsAreRefused(string player, string method, string path, string expected)
    {
        Ask("1", "POST", "guild", Wish("1"));
        Ask(Neighbour, "POST", "guild/1/pending/player/" + Neighbour);
        // The key "1" in the body is the founder's id, so for membersData the neighbour tries to
        // write another member's entry.
        Assert.Equal(expected, Ask(player, method, path, path == "guild" ? Wish(player) : new OrderedMap { ["1"] = 5 }));

        static OrderedMap Wish(string player) => new() { ["name"] = "Oaks", ["creatorPlayerId"] = player };
    }

    [Theory]
    [InlineData(AnswerKind.Wrong, GuildsV2.Result.NetworkFail)]
    [InlineData(AnswerKind.Never, GuildsV2.Result.NetworkFail)]
    [InlineData(AnswerKind.Twice, GuildsV2.Result.Success)]
    public void GuildCallIsAnsweredEvenIfTheServiceFails(AnswerKind kind, GuildsV2.Result expected)
    {
        // Set for addresses with "guilds/" and read when the request is made, so it must come
        // before the call.
        StandIns.Web.Answers["guilds/"] = kind;
        var end = Wait<CreatedObject<FullGuildDataModel>>(static done => GuildsV2.Guild.Create(new GuildCreateParameters("Oaks", ""), done));
        Assert.Equal(expected, end.Result);
        // A network failure doesn't tell whether the service acted: with Wrong the guild exists
        // although the client saw a failure, with Never it doesn't.
        Assert.Equal(kind != AnswerKind.Never, Ask(Me, "GET", "guild/1") == "SUCCESS");
    }

    /// <summary>
    /// Goes around the client and its session, which lets a test act as any player, and returns
    /// just the code as text.
    /// </summary>
    private static string Ask(string player, string method, string path, object? body = null) => $"{StandIns.Guilds.Ask(player, method, path, body)["code"]}";

    private void Record(string answer) => StandIns.Web.Add("guilds/", request =>
    {
        // Splitting into at most five pieces drops the empty piece before the first slash and
        // three path segments; the last piece keeps its own slashes, as in "guild/1/meta".
        asked.Add($"{request.Method} {request.RequestUri!.PathAndQuery.Split('/', 5)[^1]} {request.Content?.ReadAsStringAsync().Result}");
        return Encoding.UTF8.GetBytes(answer);
    });

    private GuildsV2.CallbackArgs<T> Wait<T>(Action<GuildsV2.Callback<T>> call) where T : class, ILoadJson, new() =>
        Answer<GuildsV2.CallbackArgs<T>>(done => call(new GuildsV2.Callback<T>(done)));
}
