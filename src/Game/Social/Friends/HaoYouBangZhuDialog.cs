using System.Globalization;
using System.Text;

namespace Shopvane;

/// <summary>Shows which friends have picked something on the player's farm, and what. The next harvest there is smaller by as much.</summary>
public class HaoYouBangZhuDialog : Component
{
    private const string stealMsg = "stealMsg";

    private static readonly PerGame<Dictionary<string, int>> Stolen = new(Load);
    private static readonly PerGame<List<OrderedMap>> Report = new(static () => []);

    /// <summary>A row for each friend.</summary>
    public Grid itemTable;

    /// <summary>How much the next harvest lacks, by the building's record and its own name.</summary>
    public static Dictionary<string, int> stealNum => Stolen.Value;

    /// <summary>What the server has last reported of players who have picked something.</summary>
    public static List<OrderedMap> stealInfoList => Report.Value;

    /// <summary>The friends in the report. Before the list of friends is known, it is everybody.</summary>
    public static IEnumerable<OrderedMap> Guests =>
        stealInfoList.Where(static guest => Haoyou.friendInfoDic.Count == 0 || Haoyou.friendInfoDic.ContainsKey(SavedValue.Read(guest, "id", "")));

    /// <summary>Asks who came by while the player was away.</summary>
    public static void Ask() => SocialNet.send(static request =>
    {
        if (SocialNet.checkRequestForErrors(request, isTip: false) || Json.Read(request!.response!.Text) is not List<object?> { Count: > 0 } answer)
            return;
        stealInfoList.Clear();
        stealInfoList.AddRange(answer.OfType<OrderedMap>());
        foreach (var (building, count) in stealInfoList.SelectMany(Taken))
            stealNum[building] = stealNum.GetValueOrDefault(building) + count;
        saveSteal();
        // The notice is about the harvest, so it waits until the player looks at the fields.
        if (Guests.Any() && OnceADay.Take("FriendsWereHere"))
            WQSpecialEventManager.Instance?.Add(
                $"{nameof(HaoYouBangZhuDialog)}{WQTime.CurrentUnix()}",
                WQSpecialEventPriority.MARKETING,
                1,
                static () => OnTheFarm.IsFar ? WQSpecialEventDoubleCheckResult.INVALID_RETRY : WQSpecialEventDoubleCheckResult.VALID,
                static () => ToasterHelper.ShowNews(
                    VLoc.T("Dialogs", "Steal_Title") ?? "", static () => WQUIManager.Instance?.OpenCustomDialog<HaoYouBangZhuDialog>()));
    }, "logic=StealInfo");

    public override void Start() => itemTable.Fill<HaoYouBangZhuTiao, OrderedMap>(Guests, static (row, friend) => row.Setup(friend));

    /// <summary>Takes from a harvest what friends have picked already. At least one piece is always left.</summary>
    public static void LeaveOut(string building, string item, Dictionary<string, int> harvest)
    {
        var missing = Math.Min(stealNum.GetValueOrDefault(building), harvest.GetValueOrDefault(item) - 1);
        if (missing < 1)
            return;
        harvest[item] -= missing;
        stealNum[building] -= missing;
        saveSteal();
    }

    public static void saveSteal()
    {
        var text = new StringBuilder();
        foreach (var (building, count) in stealNum)
            if (count > 0)
                text.Append(CultureInfo.InvariantCulture, $"{building},{count},");
        Prefs.SetString(stealMsg, text.ToString());
        Prefs.Save();
    }

    /// <summary>What a friend took: how much, by the building.</summary>
    internal static IEnumerable<(string Building, int Count)> Taken(OrderedMap friend) =>
        from entry in SavedValue.Records(friend, "stealers") ?? []
        let count = SavedValue.Read(entry, "num", 0)
        where count > 0
        select (SavedValue.Read(entry, "buildKey", ""), count);

    private static Dictionary<string, int> Load()
    {
        var saved = new Dictionary<string, int>();
        var parts = Prefs.GetString(stealMsg).Split(',');
        for (var i = 0; i + 1 < parts.Length; i += 2)
            if (int.TryParse(parts[i + 1], NumberStyles.Integer, CultureInfo.InvariantCulture, out var count))
                saved[parts[i]] = count;
        return saved;
    }
}
