using System.Globalization;
using System.Text;
using System.Web;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Stands in for the web server's forms: the daily gifts, friends, their farms, notices and markets.</summary>
public sealed class LocalForms : IFormServer
{
    private const string Notices = "Notice.xml";
    private const int LevelOfStalls = 7, Recommended = 5;

    /// <summary>Types of requests about friends.</summary>
    private const string Suggest = "0", Befriend = "1", List = "2", Look = "3", Unfriend = "4";

    private readonly AnsweredRequests<HTTP.Response> answered = new();

    public void Send(string form, Action<HTTP.Request?> answer)
    {
        var read = HttpUtility.ParseQueryString(form);
        // Questions are answered anew each time.
        var response = answered.Once(read["logic"] == "Steal" ? read[RequestNumbers.Key] : null, () => Answer(read))!;
        App.Post(() => answer(HTTP.Request.Answered(LocalWebServer.Address, response)));
    }

    internal static OrderedMap Describe(Neighbour one) => new()
    {
        ["id"] = $"{one.Id}", ["name"] = one.Name, ["sex"] = one.Sex, ["face"] = one.Face, ["level"] = one.Level, ["sign"] = one.About,
        ["likes"] = one.Likes + (SocialManager.Instance?.IsLiked((long)one.Id) == true ? 1 : 0),
        ["guildId"] = StandIns.Guilds.GuildIdOf($"{one.Id}") ?? "",
        ["shopStatus"] = one.Level >= LevelOfStalls ? 1 : 0,
    };

    private static HTTP.Response Answer(System.Collections.Specialized.NameValueCollection form)
    {
        var friend = form["fid"] ?? "";
        switch (form["logic"], form["type"])
        {
            case ("Sign", _):
                return Text(Json.Write(new OrderedMap
                {
                    // Only the date counts, however late the player came yesterday.
                    ["time"] = Clock.LocalNow.Date.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture),
                    ["reward"] = GiftsFromHere(),
                }));
            case ("Friend", Suggest):
                var alike = Valley.Strangers.OrderBy(static one => Math.Abs(one.Level - WQLevelManager.CurLevel));
                return Text(Json.Write(DescribeAll(alike.Take(Recommended))));
            case ("SearchAround", _):
                var named = (form["keys"] ?? "").Split(',').Select(Valley.Find).OfType<Neighbour>();
                return Text(Json.Write(DescribeAll(named)));
            case ("Friend", Befriend):
                return Text(FriendSystemServerManager.Instance!.Ask(Id(friend)) is { } problem ? Refusal(problem) : "{}");
            case ("Friend", List):
                return Text(Json.Write(Friends()));
            case ("Friend", Look):
                return Text(Valley.Find(friend) is { } person ? Json.Write(Describe(person)) : Refusal("invite_unknown"));
            case ("Friend", Unfriend):
                FriendSystemServerManager.Instance!.DeleteFriend(Id(friend));
                return Text("{}");
            case ("Access", _) when BuiltInFarm.Pack(friend) is { } farm:
                var response = new HTTP.Response([.. farm, .. Encoding.UTF8.GetBytes(Json.Write(BuiltInFarm.Fields(friend)))]);
                response.headers.Set("memoryLen", farm.Length.ToString(CultureInfo.InvariantCulture));
                return response;
            // The time of the file is the version of the list.
            case ("Notice", "0"):
                return Text(StandIns.PublishedFile(Notices) is { } file
                    ? $"{new DateTimeOffset(File.GetLastWriteTimeUtc(file)).ToUnixTimeSeconds()},0"
                    : "0,0");
            case ("Notice", "2") when StandIns.PublishedFile(Notices) is { } list:
                return Text(File.ReadAllText(list));
            case ("Steal", _):
                if (!BuiltInFarm.Pick(friend, form["key"] ?? ""))
                    return Text("no:" + GameText.Of("visit_nothing_ripe"));
                ValleyPost.NoteGuest(Id(friend));
                return Text("ok:1");
            case ("SpeedSeed", _):
                BuiltInFarm.Ripen(friend, form["key"] ?? "");
                ValleyBook.Instance!.Promise("thanks-help", Id(friend));
                return Text("ok");
            case ("BackField", _):
                return Text(BackFieldBook.Instance!.Answer(form));
            case ("Shop", _):
                return Text(new LocalStalls(StallBook.Instance!, isAtSea: false).Answer(form));
            case ("Sea", _):
                return Text(new LocalStalls(CargoBook.Instance!, isAtSea: true).Answer(form));
            case ("StealInfo", _):
                return Text(Json.Write(LocalRaids.Report()));
            default:
                return new HTTP.Response([]) { status = 404 };
        }
    }

    /// <summary>
    /// The gifts of the calendar. After a missed day its count starts again, but the gifts go on from where they were. Only the
    /// chest on the last day needs seven days in a row.
    /// </summary>
    private static List<object?> GiftsFromHere()
    {
        const string First = "signFirstGift", Counted = "signBreakCounted";
        var gifts = Json.ReadFile(Path.Combine(Assets.Folder, "config", "sign-in.json")).GetValueOrDefault("reward") as List<object?> ?? [];
        var (signed, last) = (InventoryHelper.GetFlag(SignInRecord.Days), InventoryHelper.GetFlag(SignInRecord.Time));
        var days = (Clock.LocalNow.Date - new DateTime(2000, 1, 1).AddMinutes(last)).Days;
        if (days > 1 && signed > 0 && signed < gifts.Count && InventoryHelper.GetFlag(Counted) != last)
        {
            InventoryHelper.SetFlag(Counted, last);
            InventoryHelper.SetFlag(First, (InventoryHelper.GetFlag(First) + signed) % (gifts.Count - 1));
        }
        var first = InventoryHelper.GetFlag(First);
        return [.. gifts.SkipLast(1).Skip(first), .. gifts.Take(first), .. gifts.TakeLast(1)];
    }

    /// <summary>The friends as the game gets them. Mara isn't among them, as everybody knows her.</summary>
    private static OrderedMap Friends()
    {
        var friends = Valley.FriendsButMara.ToList();
        return new OrderedMap
        {
            ["curNum"] = friends.Count,
            ["maxNum"] = FriendSystemManager.frienCountLimit,
            ["canSteal"] = friends
                .Where(static one => BuiltInFarm.HasRipe($"{one.Id}") || LocalTrees.CanRaid($"{one.Id}"))
                .Select(static object? (one) => $"{one.Id}")
                .ToList(),
            ["userList"] = DescribeAll(friends),
            ["online"] = friends.Select(static object? (one) => new OrderedMap { ["uid"] = $"{one.Id}", ["online"] = one.IsHome ? 1 : 0 }).ToList(),
        };
    }

    private static List<object?> DescribeAll(IEnumerable<Neighbour> people) => [.. people.Select(Describe)];

    private static string Refusal(string key) => Json.Write(new OrderedMap { ["error"] = GameText.Of(key) });

    private static ulong Id(string text) => ulong.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var id) ? id : ulong.MaxValue;

    private static HTTP.Response Text(string text) => new(Encoding.UTF8.GetBytes(text));
}
