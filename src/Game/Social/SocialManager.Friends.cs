using System.Globalization;
using QX.Vdk;

namespace Shopvane;

/// <summary>What our services know about friends at a network. The lists of friends count as complete once all answers have come or failed.</summary>
public partial class SocialManager
{
    private static readonly PerRun<Dictionary<string, FriendTraits>> traits = new(static () => []);

    private static FriendTraits Unknown { get; } = new();

    public static FriendTraits TraitsOf(SocialFriend friend) => traits.Value.GetValueOrDefault(friend.Qid) ?? Unknown;

    private static void ProcessFriends()
    {
        List<string> qids = [.. QXMiSocial.Friends.Select(static friend => friend.Qid).Where(static qid => qid.Length > 0).Distinct()];
        if (qids.Count == 0)
        {
            WQEngineNotifications.RaiseFriendsDataUpdatedHandler(error: false);
            return;
        }
        var left = 3;
        Ask("UserData.getFriendsByApp", new OrderedMap { ["includedApps"] = "-2" }, answer =>
        {
            foreach (var qid in qids)
            {
                var played = Enum.GetValues<QXApps>().Where(app => (answer.GetValueOrDefault($"{(int)app}") as List<object?>)?.Contains(qid) == true);
                Change(qid, known => known with { PlayedApps = [.. played] });
            }
        });
        var chances = new OrderedMap { ["appId"] = "-2", ["userAttrs"] = new List<object?> { "likelyhood_to_churn_score", "likely_to_install_shopmob" } };
        Ask("UserData.getUserAttributes", chances, answer =>
        {
            foreach (var (qid, values) in Known(answer))
                Change(qid, known => known with
                {
                    installLiklihood = Number(values, "likely_to_install_shopmob", -1f),
                    churnLiklihood = Number(values, "likelyhood_to_churn_score", 0f),
                });
        });
        Ask("UserData.getUserAttributes", new OrderedMap { ["appId"] = DeviceInfo.Current.AppId, ["userAttrs"] = new List<object?> { "lastdate" } }, answer =>
        {
            foreach (var (qid, values) in Known(answer))
                if (DateTime.TryParse(SavedValue.Read(values, "lastdate", ""), CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var time))
                    Change(qid, known => known with { lastPlayTimeStamp = new DateTimeOffset(time).ToUnixTimeSeconds() });
        });

        void Ask(string method, OrderedMap arguments, Action<OrderedMap> take)
        {
            (arguments["snid"], arguments["qids"]) = (1, qids.Cast<object?>().ToList());
            DaduClientV2.Singleton.CallImmediate(method, arguments, answer =>
            {
                if (answer.Map is { } map)
                    take(map);
                if (--left == 0)
                    WQEngineNotifications.RaiseFriendsDataUpdatedHandler(error: false);
            });
        }
    }

    private static IEnumerable<(string Qid, OrderedMap Values)> Known(OrderedMap answer) =>
        answer.Where(static one => one.Value is OrderedMap).Select(static one => (one.Key, (OrderedMap)one.Value!));

    private static void Change(string qid, Func<FriendTraits, FriendTraits> change) =>
        traits.Value[qid] = change(traits.Value.GetValueOrDefault(qid) ?? Unknown);

    private static float Number(OrderedMap values, string key, float standard) =>
        float.TryParse($"{values.GetValueOrDefault(key)}", CultureInfo.InvariantCulture, out var number) && float.IsFinite(number) ? number : standard;
}
