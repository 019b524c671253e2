using System.Globalization;
using System.Text;
using System.Web;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>The web server's side of the money trees: the player's own, and those of the neighbours, who plant again after a raid.</summary>
public static class LocalTrees
{
    private const int Ripe = MoneyTreeState.MT_STATE_MATURE, Growing = MoneyTreeState.MT_STATE_GROWING;
    private const int GuardLevel = 3, SecondsToNotice = 10 * WQTime.MINUTE;

    private static readonly PerRun<AnsweredRequests<OrderedMap>> Answered = new(static () => new());

    public static byte[]? Answer(HttpRequestMessage request)
    {
        var form = HttpUtility.ParseQueryString(request.RequestUri?.Query ?? "");
        var (logic, id) = (form["logic"], Id(form["id"]));
        var answer = logic == "TreeStatus" ? Status(id)
            // Players may only plant, harvest and raid in their own name.
            : id != SocialNet.UserID ? Refuse("not signed in")
            : Answered.Value.Once(form[RequestNumbers.Key], () => logic switch
            {
                "TreePlant" => Plant(id, form.Number("toboLevel"), form.Number("motion"), form.Number("kelvLevel")),
                "TreeHarvest" => Harvest(id),
                "TreeSteal" => Raid(Id(form["fid"]), form.Number("toboLvel"), form.Number("motionTobo")),
                _ => Refuse("unknown command"),
            });
        return Encoding.UTF8.GetBytes(Json.Write(answer));
    }

    /// <summary>Whether a neighbour's tree is ripe and the player hasn't raided it yet.</summary>
    public static bool CanRaid(string friend) => Read(Id(friend)) is { Stolen: 0 } tree && tree.State == Ripe;

    /// <summary>Lets a friend raid the player's tree if it has been ripe for long. This happens to one tree in four, and at most once a day.</summary>
    /// <returns>The coins that are gone; a negative number is what a raider who was caught left behind. Null when nobody came.</returns>
    public static int? ShakeOwn()
    {
        var (id, rule) = (SocialNet.UserID, Valley.Rules.TreeRaids);
        if (Read(id) is not { State: Ripe, Stolen: 0 } tree || WQTime.CurrentUnix() < tree.RipeAt + rule.RipeHours * WQTime.HOUR
            || Valley.Luck(0, (int)(tree.RipeAt / WQTime.MINUTE), Draw.Raid) >= rule.Chance || !OnceADay.Take("MoneyTreeShakenOn"))
            return null;
        tree = tree with { Stolen = Shake(tree, tree.Coins * VashTreeState.STEAL_PERCENT, JueseDataManager.emotionValueKVH) };
        Write(id, tree);
        return tree.Stolen;
    }

    /// <summary>The coins that a raider gets; negative if the guard catches the raider, who then has to pay.</summary>
    /// <param name="coins">The coins that any raider could take. The fine is a part of them.</param>
    /// <param name="mood">The guard's mood, from 0 to 100.</param>
    /// <param name="more">What a good raider takes on top, as a part of the coins.</param>
    private static int Shake(Tree tree, float coins, int mood = 0, float more = 0f)
    {
        var share = Math.Max(1, (int)coins);
        var isCaught = Rng.Range(0f, 1f) <= MoneyTreeManager.Instance!.GetMateAddition(MateAddition.MA_VASH, tree.Guard, mood);
        return isCaught ? -Math.Max(1, VashTreeState.FineFor(share)) : (int)(share * (1f + more));
    }

    private static OrderedMap Status(ulong id) => Read(id) is { } tree ? Tell(id, tree) : new OrderedMap { ["status"] = 1 };

    private static OrderedMap Plant(ulong id, int helper, int mood, int guard)
    {
        if (Read(id) is not null)
            return Refuse("something grows there");
        var trees = MoneyTreeManager.Instance!;
        var rate = (int)(trees.GetMateAddition(MateAddition.MA_TOBO_DA, helper, mood) * 1000f);
        var config = trees.GetConfig(WQLevelManager.CurLevel);
        var product = config.baseProduct + (int)(config.baseProduct * (long)rate / 1000);
        var tree = new Tree(config.lv, product, WQTime.CurrentUnix() + config.growSeconds, guard, 0, 0);
        Write(id, tree);
        var answer = Tell(id, tree);
        answer["rate"] = rate;
        return answer;
    }

    private static OrderedMap Harvest(ulong id)
    {
        if (Read(id) is not { State: Ripe } tree)
            return Refuse("nothing is ripe");
        Prefs.DeleteKey(Key(id));
        return Promise(Tell(id, tree with { Coins = 0, RipeAt = 0 }), tree.Coins - tree.Stolen);
    }

    private static OrderedMap Raid(ulong friend, int helper, int mood)
    {
        if (Read(friend) is not { State: Ripe, Stolen: 0 } tree || friend == SocialNet.UserID)
            return Refuse("nothing to pick");
        var trees = MoneyTreeManager.Instance!;
        var more = trees.GetMateAddition(MateAddition.MA_TOBO_ER, helper, mood);
        tree = tree with { Stolen = Shake(tree, trees.ShareOf(tree.Coins), more: more), RaidedAt = WQTime.CurrentUnix() };
        Write(friend, tree);
        var answer = Tell(friend, tree);
        answer["money"] = tree.Stolen;
        return tree.Stolen > 0 ? Promise(answer, tree.Stolen) : answer;
    }

    /// <summary>Promises the coins to the player right away, as the game may be killed before the answer arrives.</summary>
    private static OrderedMap Promise(OrderedMap answer, int coins)
    {
        InventoryHelper.Promise(InventoryHelper.SoftCurrency, coins);
        answer[MoneyTreeScript.Promised] = coins;
        return answer;
    }

    private static OrderedMap Tell(ulong id, Tree tree) => new()
    {
        ["status"] = 1,
        ["tree"] = new OrderedMap
        {
            ["level"] = tree.Level,
            ["kelbId"] = (long)id,
            ["status"] = tree.State,
            ["time"] = Math.Max(0, tree.RipeAt - WQTime.CurrentUnix()) * 1000,
            ["output"] = tree.Coins,
            ["stealCount"] = tree.Stolen > 0 ? 1 : 0,
            ["defCount"] = tree.Stolen < 0 ? 1 : 0,
            ["visited"] = id != SocialNet.UserID && tree.Stolen != 0 ? 1 : 0,
            ["plus"] = Math.Max(0, -tree.Stolen),
            ["left"] = tree.Coins - Math.Max(0, tree.Stolen),
            ["kelvLevel"] = tree.Guard,
        },
    };

    private static OrderedMap Refuse(string why) => new() { ["status"] = 0, ["message"] = why };

    /// <summary>Somebody's tree, or null for an empty place. Neighbours other than Mara always have one.</summary>
    private static Tree? Read(ulong id)
    {
        if (Array.ConvertAll(Prefs.GetString(Key(id)).Split('|'), static n => long.TryParse(n, CultureInfo.InvariantCulture, out var value) ? value : 0)
            is [var level, var coins, var ripeAt, var guard, var stolen, var raidedAt])
        {
            var tree = new Tree((int)level, (int)coins, ripeAt, (int)guard, (int)stolen, raidedAt);
            var now = WQTime.CurrentUnix();
            // If the clock was set back, no tree needs longer than a newly planted one, and no raid lies in the future.
            if (raidedAt > now || ripeAt > now && ripeAt > now + SecondsToNotice + MoneyTreeManager.Instance!.GetConfig(tree.Level).growSeconds)
            {
                raidedAt = Math.Min(raidedAt, now);
                tree = tree with { RaidedAt = raidedAt, RipeAt = WQTime.EndOfWait(ripeAt, MoneyTreeManager.Instance!.GetConfig(tree.Level).growSeconds) };
                Write(id, tree);
            }
            // Some time after a raid the neighbour notices, picks the rest and plants again.
            return raidedAt == 0 || WQTime.CurrentUnix() < raidedAt + SecondsToNotice
                ? tree
                : tree with { Stolen = 0, RaidedAt = 0, RipeAt = raidedAt + SecondsToNotice + MoneyTreeManager.Instance!.GetConfig(tree.Level).growSeconds };
        }
        if (Valley.Find(id) is not { } neighbour || neighbour == Valley.Mara || MoneyTreeManager.Instance is not { } trees)
            return null;
        var own = trees.GetConfig(neighbour.Level);
        return new Tree(own.lv, own.baseProduct, 1, GuardLevel, 0, 0);
    }

    private static void Write(ulong id, Tree tree) =>
        Prefs.SetString(Key(id), $"{tree.Level}|{tree.Coins}|{tree.RipeAt}|{tree.Guard}|{tree.Stolen}|{tree.RaidedAt}");

    private static string Key(ulong id) => "TreeOf_" + id;

    private static ulong Id(string? text) => ulong.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var id) ? id : 0;

    /// <param name="Level">The owner's level when the tree was planted.</param>
    /// <param name="Coins">The coins that it bears.</param>
    /// <param name="RipeAt">When it is ripe, in Unix seconds; 0 for an empty place.</param>
    /// <param name="Guard">The guard's level.</param>
    /// <param name="Stolen">The coins that a raider took; negative for what one who was caught paid.</param>
    /// <param name="RaidedAt">When the player raided it, in Unix seconds; 0 for never.</param>
    private sealed record Tree(int Level, int Coins, long RipeAt, int Guard, int Stolen, long RaidedAt)
    {
        public int State => RipeAt == 0 ? MoneyTreeState.MT_STATE_SEED : WQTime.CurrentUnix() >= RipeAt ? Ripe : Growing;
    }
}
