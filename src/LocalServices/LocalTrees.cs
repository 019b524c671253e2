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

    public static byte[]? Answer(HttpRequestMessage request)
    {
        var form = HttpUtility.ParseQueryString(request.RequestUri?.Query ?? "");
        var (logic, id) = (form["logic"], Id(form["id"]));
        var answer = logic == "TreeStatus" ? Status(id)
            // Who is signed in may work for nobody else.
            : id != SocialNet.UserID ? Refuse("not signed in")
            : logic switch
            {
                "TreePlant" => Plant(id, Number(form["toboLevel"]), Number(form["motion"]), Number(form["kelvLevel"])),
                "TreeHarvest" => Harvest(id),
                "TreeSteal" => Raid(Id(form["fid"]), Number(form["toboLvel"]), Number(form["motionTobo"])),
                _ => Refuse("unknown command"),
            };
        return Encoding.UTF8.GetBytes(Json.Write(answer));
    }

    /// <summary>A neighbour's tree is ripe, and the player has not been there.</summary>
    public static bool CanRaid(string friend) => Read(Id(friend)) is { Stolen: 0 } tree && tree.State == Ripe;

    /// <summary>
    /// Whoever leaves a ripe tree alone for long may find a friend below it: one tree in four is shaken, and one a day at most.
    /// </summary>
    /// <returns>The coins that are gone; below 0 what somebody left who was caught. Null when nobody came.</returns>
    public static int? ShakeOwn()
    {
        var (id, rule) = (SocialNet.UserID, Valley.Rules.TreeRaids);
        if (Read(id) is not { State: Ripe, Stolen: 0 } tree || WQTime.CurrentUnix() < tree.RipeAt + rule.RipeHours * WQTime.HOUR
            || Valley.Luck(0, (int)(tree.RipeAt / WQTime.MINUTE), Draw.Raid) >= rule.Chance || !OnceADay.Take("MoneyTreeShakenOn"))
            return null;
        tree = tree with { Stolen = Shake(tree, tree.Coins * VashTreeState.STEAL_PERCENT) };
        Write(id, tree);
        return tree.Stolen;
    }

    /// <summary>What a visitor gets, below 0 for who is caught by the guard.</summary>
    /// <param name="coins">That he could take.</param>
    private static int Shake(Tree tree, float coins)
    {
        var share = Math.Max(1, (int)coins);
        var isCaught = Rng.Range(0f, 1f) <= MoneyTreeManager.Instance!.GetMateAddition(MateAddition.MA_VASH, tree.Guard, 0);
        return isCaught ? -Math.Max(1, VashTreeState.FineFor(share)) : share;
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
        var share = trees.ShareOf(tree.Coins) * (1f + trees.GetMateAddition(MateAddition.MA_TOBO_ER, helper, mood));
        tree = tree with { Stolen = Shake(tree, share), RaidedAt = WQTime.CurrentUnix() };
        Write(friend, tree);
        var answer = Tell(friend, tree);
        answer["money"] = tree.Stolen;
        return tree.Stolen > 0 ? Promise(answer, tree.Stolen) : answer;
    }

    /// <summary>The answer needs a moment, and the game may be killed in it: the coins are the player's from now on.</summary>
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

    /// <summary>Neighbours have always planted one.</summary>
    private static Tree? Read(ulong id)
    {
        if (Array.ConvertAll(Prefs.GetString(Key(id)).Split('|'), static n => long.TryParse(n, CultureInfo.InvariantCulture, out var value) ? value : 0)
            is [var level, var coins, var ripeAt, var guard, var stolen, var raidedAt])
        {
            var tree = new Tree((int)level, (int)coins, ripeAt, (int)guard, (int)stolen, raidedAt);
            var now = WQTime.CurrentUnix();
            // After the clock was set back nothing grows longer than from the beginning, and nobody was there tomorrow.
            if (raidedAt > now || ripeAt > now && ripeAt > now + SecondsToNotice + MoneyTreeManager.Instance!.GetConfig(tree.Level).growSeconds)
            {
                raidedAt = Math.Min(raidedAt, now);
                tree = tree with { RaidedAt = raidedAt, RipeAt = WQTime.EndOfWait(ripeAt, MoneyTreeManager.Instance!.GetConfig(tree.Level).growSeconds) };
                Write(id, tree);
            }
            // The owner finds out, picks the rest and plants anew.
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

    private static int Number(string? text) => int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var value) ? value : 0;

    /// <param name="Level">Of its owner when it was planted.</param>
    /// <param name="Coins">That it bears.</param>
    /// <param name="RipeAt">In Unix seconds; 0 for an empty place.</param>
    /// <param name="Guard">The guard's level.</param>
    /// <param name="Stolen">What a visitor took; below 0 for who was caught.</param>
    /// <param name="RaidedAt">By the player, in Unix seconds; 0 for never.</param>
    private sealed record Tree(int Level, int Coins, long RipeAt, int Guard, int Stolen, long RaidedAt)
    {
        public int State => RipeAt == 0 ? MoneyTreeState.MT_STATE_SEED : WQTime.CurrentUnix() >= RipeAt ? Ripe : Growing;
    }
}
