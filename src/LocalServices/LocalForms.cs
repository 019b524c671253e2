using System.Globalization;
using System.Text;
using System.Web;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>The web server's side of sign-in and friends: some neighbours with farms of their own, and a gift for each day.</summary>
public sealed class LocalForms : IFormServer
{
    private const int MostFriends = 50;

    // Who was sent away comes back with the next start.
    private readonly HashSet<string> removed = [];

    public void Send(string form, Action<HTTP.Request?> answer)
    {
        var response = Answer(HttpUtility.ParseQueryString(form));
        App.Post(() => answer(HTTP.Request.Answered(LocalWebServer.Address, response)));
    }

    private HTTP.Response Answer(System.Collections.Specialized.NameValueCollection form)
    {
        var friend = form["fid"] ?? "";
        switch (form["logic"], form["type"])
        {
            case ("Sign", _):
                return Text(Json.Write(new OrderedMap
                {
                    // A day is a day, however late the player came yesterday.
                    ["time"] = Clock.LocalNow.Date.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture),
                    ["reward"] = GiftsFromHere(),
                }));
            case ("Friend", "1"):
                removed.Remove(friend);
                return Text("{}");
            case ("Friend", "2"):
                return Text(Json.Write(Friends()));
            case ("Friend", "3"):
                return Text(Json.Write(LocalTown.People().Find(one => $"{one.Id}" == friend) is { } person
                    ? new OrderedMap { ["id"] = person.Farm ?? FriendInfo.NoId, ["name"] = person.Name, ["face"] = person.Face, ["level"] = person.Level }
                    : new OrderedMap { ["error"] = "unknown" }));
            case ("Friend", "4"):
                removed.Add(friend);
                return Text("{}");
            case ("Access", _) when BuiltInFarm.Pack(friend) is { } farm:
                var response = new HTTP.Response([.. farm, .. Encoding.UTF8.GetBytes(Json.Write(BuiltInFarm.Fields(friend)))]);
                response.headers.Set("memoryLen", farm.Length.ToString(CultureInfo.InvariantCulture));
                return response;
            case ("Steal", _):
                return Text(BuiltInFarm.Pick(friend, form["key"] ?? "") ? "ok:1" : "no:" + GameText.Of("visit_nothing_ripe"));
            case ("SpeedSeed", _):
                BuiltInFarm.Ripen(friend, form["key"] ?? "");
                return Text("ok");
            case ("StealInfo", _):
                return Text(Json.Write(LocalRaids.Report(Users())));
            default:
                return new HTTP.Response([]) { status = 404 };
        }
    }

    /// <summary>
    /// A missed day begins the calendar anew, but its gifts go on where they stood: nobody is put back for having a life. Only the chest of
    /// the last day wants seven days in a row.
    /// </summary>
    private static List<object?> GiftsFromHere()
    {
        const string First = "signFirstGift", Counted = "signBreakCounted";
        var gifts = Read("sign-in.json").GetValueOrDefault("reward") as List<object?> ?? [];
        var (signed, last) = (InventoryHelper.GetFlag("signNum"), InventoryHelper.GetFlag("signTime"));
        var days = (Clock.LocalNow.Date - new DateTime(2000, 1, 1).AddMinutes(last)).Days;
        if (days > 1 && signed > 0 && signed < gifts.Count && InventoryHelper.GetFlag(Counted) != last)
        {
            InventoryHelper.SetFlag(Counted, last);
            InventoryHelper.SetFlag(First, (InventoryHelper.GetFlag(First) + signed) % (gifts.Count - 1));
        }
        var first = InventoryHelper.GetFlag(First);
        return [.. gifts.SkipLast(1).Skip(first), .. gifts.Take(first), .. gifts.TakeLast(1)];
    }

    internal static List<OrderedMap> Neighbours() => QXUtil.GetList(Read("neighbours.json"), "userList") ?? [];

    private List<OrderedMap> Users()
    {
        var users = Neighbours().FindAll(user => !removed.Contains($"{user["id"]}"));
        foreach (var user in users)
            user["name"] = user.GetValueOrDefault(LanguageMgr.Instance?.CurLanguageType == SystemLanguage.Chinese ? "nameZh" : "name");
        return users;
    }

    private OrderedMap Friends()
    {
        var users = Users();
        return new OrderedMap
        {
            ["curNum"] = users.Count,
            ["maxNum"] = MostFriends,
            ["canSteal"] = users.Select(static user => user["id"]).Where(static id => BuiltInFarm.HasRipe($"{id}") || LocalTrees.CanRaid($"{id}")).ToList(),
            ["userList"] = users.ToList<object?>(),
            ["online"] = users.Select(static user => new OrderedMap { ["uid"] = user["id"], ["online"] = IsAbout($"{user["id"]}") ? 1 : 0 }).ToList<object?>(),
        };
    }

    /// <summary>Everybody has hours of their own at which they play.</summary>
    private static bool IsAbout(string id) => (WQTime.CurrentUnix() / 3600 + long.Parse(id, CultureInfo.InvariantCulture)) % 3 == 0;

    internal static OrderedMap Read(string file) => Json.ReadMap(File.ReadAllText(Path.Combine(Assets.Folder, "config", file))) ?? [];

    private static HTTP.Response Text(string text) => new(Encoding.UTF8.GetBytes(text));
}
