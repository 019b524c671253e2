/*
 * Signs in to a social network whose web interface is played by a local server, and follows
 * friends, requests, stories and viral links through QXMiSocial and VSR. The class is also the
 * network's binding, so it supplies the token that Answer then demands on every request. Answer
 * chooses its reply by path, and `failures` makes it spoil the next friend pages, while `asked`
 * records the offsets requested. The single test runs in steps that rely on the sign-in at its
 * start.
 */
using System.Globalization;
using System.Text;
using System.Web;
using QX.Vdk;
using Shopvane.LocalServices;

namespace Shopvane.FrameworkTests;

/// <summary>A social network that is asked over the web: friends come page by page, and a failed request is repeated.</summary>
public sealed class WebNetworkTests : ServicesTest, IFacebookBinding
{
    private const string Graph = LocalWebServer.Address + "graph/";

    private readonly List<string> asked = [];
    /// <summary>
    /// The number of friend requests still to be answered with an unreadable page. It is lowered on
    /// each request and may go below zero, which means the same as zero.
    /// </summary>
    private int failures;

    public WebNetworkTests()
    {
        Assets.Open(Assets.FindFolder());
        StandIns.Web.Add("graph/", Answer);
        // Gives each id asked for its own mapped number by putting a 9 in front, so 105 becomes
        // 9105.
        StandIns.Calls.Add("Qids.map", static (arguments, _) => new OrderedMap(((List<object?>)arguments["uids"]!).Select(static id =>
            KeyValuePair.Create($"{id}", (object?)new OrderedMap { ["18"] = $"9{id}" }))));
        StandIns.Calls.Add("Identities.associate", static (_, caller) => new OrderedMap { ["mappings"] = new OrderedMap { [$"{caller}"] = 1L } });
        // The channels are static, so others are removed to leave this network as the only one.
        QXMiSocial.channels.Clear();
        QXMiSocial.channels[VDKSNID.Facebook] = new QXMiSocialFacebook(this, Graph) { Pause = 0.1f };
    }

    [Fact]
    public void SocialNetworkLoadsFriendsByPageRetriesAndPostsStories()
    {
        failures = 2;
        bool? isSignedIn = null, isPosted = null;
        QXMiSocial.Login(VDKSNID.Facebook, null, signedIn => isSignedIn = signedIn);
        WaitFor(() => isSignedIn is not null && !QXMiSocial.IsLoadingFriends(VDKSNID.Facebook));
        Assert.Equal((true, "Zoë & Co"), (isSignedIn, QXMiSocial.PlayerName(VDKSNID.Facebook)));
        Assert.Equal(("Lisbon", 21), (QXMiSocial.Profile(VDKSNID.Facebook)!.City, QXMiSocial.Profile(VDKSNID.Facebook)!.MinAge));
        Assert.Equal(120, QXMiSocial.Friends.Count());
        // Two spoiled pages and their repetition give three requests for offset 0. The next pages
        // follow from 50 and 100, so a retry repeats the failed page without losing its place.
        Assert.Equal(["0", "0", "0", "50", "100"], asked);

        var error = 0;
        // Six failures are enough to make the client give up and raise the error event. Its status
        // is 200 because the spoiled page arrives as a normal response and only its content is
        // unreadable.
        failures = 6;
        QXMiSocialFacebook.FacebookFriendsError += (status, _) => error = status;
        QXMiSocial.LoadFriends(VDKSNID.Facebook);
        WaitFor(() => error != 0);
        Assert.Equal(200, error);

        IReadOnlyCollection<SocialRequest>? requests = null;
        QXMiSocial.GetRequests((found, _) => requests = found);
        QXMiSocial.PostStory("me/app:grow", "crop", "https://shop.example/?a=1&b=2", posted => isPosted = posted);
        WaitFor(() => isPosted is not null && requests is not null);
        // The request's data is JSON inside a JSON string and has to be parsed a second time to
        // reach "gift". The number is the creation time, midnight UTC on 1 January 2026, in Unix
        // seconds.
        Assert.Equal("r1 5 gift 1767225600", string.Join(' ', requests!.Select(static one => $"{one.Id} {one.From} {one.Data["type"]} {one.SentAt}")));
        Assert.True(isPosted);

        var accepted = new List<bool>();
        WQVRuntime.Current["WebViralURL"] = LocalWebServer.Address + "viral.php";
        // The ampersand in the id must arrive as %26, or the form would end the value after "a".
        StandIns.Web.Add("viral.php", static request => request.Content!.ReadAsStringAsync().Result == "viralId=a%26b"
            ? """{"a&b":{"resultCode":"SUCCESS"}}"""u8.ToArray()
            : """{"other":{"resultCode":"REFUSED"}}"""u8.ToArray());
        VSR.AcceptViral("a&b", accepted.Add);
        VSR.AcceptViral("other", accepted.Add);
        WaitFor(() => accepted.Count == 2);
        // The two answers may come in either order; sorted, the refusal comes first.
        Assert.Equal([false, true], accepted.Order());
    }

    /// <summary>
    /// The space and the plus sign test the escaping: a bare plus would be decoded as a space and
    /// Answer would refuse the token. Posting the answer delivers it after Connect has returned.
    /// </summary>
    void IFacebookBinding.Connect(Action<(string Token, string Expires)?> answer) => App.Post(() => answer(("a token+", "0")));

    void IFacebookBinding.AddPermissions(string permissions, Action<bool> answer) => answer(true);

    void IFacebookBinding.Disconnect(Action answer) => answer();

    void IFacebookBinding.SendRequest(string? to, string title, string body, string data, Action<string?> answer) => answer(to);

    private byte[]? Answer(HttpRequestMessage request)
    {
        // Parameters come from the body if the request has one, otherwise from the address.
        var query = HttpUtility.ParseQueryString(request.Content is { } body ? body.ReadAsStringAsync().Result : request.RequestUri!.Query);
        if (query["access_token"] != "a token+")
            return null;
        switch (request.RequestUri!.AbsolutePath["/graph/".Length..])
        {
            case "me":
                return """{"id":"5","name":"Zoë & Co","age_range":{"min":21},"location":{"name":"Lisbon, Portugal"}}"""u8.ToArray();
            case "me/friends":
                asked.Add(query["offset"]!);
                if (failures-- > 0)
                    return "<html>"u8.ToArray();
                var first = int.Parse(query["offset"]!, CultureInfo.InvariantCulture);
                // There are 120 friends with ids from 100 to 219. Offset 0 gives 100 to 149, and
                // offset 100 gives just the last 20, with no "next", which ends the loading.
                var page = Enumerable.Range(first + 100, Math.Min(50, 120 - first))
                    .Select(static id => new OrderedMap { ["id"] = $"{id}", ["name"] = "F" })
                    .ToList();
                var paging = first < 100 ? new OrderedMap { ["next"] = "more" } : [];
                return Encoding.UTF8.GetBytes(Json.Write(new OrderedMap { ["data"] = page, ["paging"] = paging }));
            case "5/apprequests":
                return """{"data":[{"id":"r1","from":{"id":"5"},"data":"{\"type\":\"gift\"}","created_time":"2026-01-01T00:00:00+0000"}]}"""u8.ToArray();
            case "5/permissions":
                return """{"data":[{"publish_actions":1}]}"""u8.ToArray();
            // Matches only if the link's own ampersand was escaped; otherwise "b" would become a
            // separate parameter and the story would fail.
            case "me/app:grow" when query["crop"] == "https://shop.example/?a=1&b=2":
                return "{}"u8.ToArray();
            default:
                return null;
        }
    }
}
