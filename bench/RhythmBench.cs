/*
 * Measures what a player earns in an hour of game time at several frame rates, so that any
 * dependence on frame length shows in the numbers. Run has two roles. Given a number of seeds or
 * nothing, it starts the same program once for each rate and seed and prints means for each rate;
 * given the worker's word, a rate and a seed, it lets Play count one hour and prints the counts.
 * Ask links the two roles through the worker's standard output, as key=value pairs between
 * semicolons.
 */
using System.Diagnostics;
using System.Globalization;
using Shopvane.Engine;
using Shopvane.LocalServices;

namespace Shopvane.Bench;

/// <summary>
/// Plays the same hour of market and farm on screens of different speed, and on a busy computer whose frames are of different length. What players
/// get must not depend on that. Chance plays a part, so each hour is played several times; a process can only run one game at a time.
/// </summary>
internal static class RhythmBench
{
    private const string Worker = "hour";
    private const int Rounds = 3, Level = 15;
    private const float SecondsInEachPlace = 600f, SecondsBetweenDrawings = 0.5f;

    /// <summary>Frames per second; 0 stands for the busy computer.</summary>
    private static readonly int[] Rates = [30, 60, 144, 240, 0];

    /// <param name="words">How often each hour is played.</param>
    public static void Run(string[] words)
    {
        if (words is [Worker, var ownRate, var ownSeed])
        {
            Console.WriteLine(string.Join(';', Play(Number(ownRate), Number(ownSeed)).Select(static one => $"{one.Key}={one.Value}")));
            return;
        }
        var seeds = words.Length > 0 ? Number(words[0]) : 5;
        var hours = (from rate in Rates from seed in Enumerable.Range(1, seeds) select (Rate: rate, Seed: seed)).ToArray();
        var played = hours.AsParallel().WithDegreeOfParallelism(Environment.ProcessorCount)
            .Select(static hour => (hour.Rate, Counts: Ask(hour.Rate, hour.Seed)))
            .ToLookup(static hour => hour.Rate, static hour => hour.Counts);
        // Goes by the order of Rates, because the parallel workers finish in any order.
        foreach (var rate in Rates)
        {
            var counts = played[rate].SelectMany(static one => one).GroupBy(static one => one.Key, static one => one.Value);
            var name = rate > 0 ? $"{rate} frames" : "busy";
            Console.WriteLine($"{name,-10} {string.Join(", ", counts.Select(static one => $"{one.Key} {Describe([.. one])}"))}");
        }
    }

    /// <summary>The mean, and how far it may be off by chance.</summary>
    private static string Describe(double[] values)
    {
        var mean = values.Average();
        // The standard error of the mean: the sample variance divided by the number of values,
        // under the root. For 10 and 14 the mean is 12, the squares add up to 8, and 8 / 1 / 2 has
        // the root 2, so "12 ± 2". With a single value, Max avoids dividing by zero and the error
        // is 0.
        var error = Math.Sqrt(values.Sum(value => (value - mean) * (value - mean)) / Math.Max(1, values.Length - 1) / values.Length);
        return $"{mean:0} ± {error:0}";
    }

    private static Dictionary<string, double> Ask(int rate, int seed)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, ["rhythm", Worker, $"{rate}", $"{seed}"]) { RedirectStandardOutput = true };
        using var worker = Process.Start(start)!;
        // Only the last line counts, so the game may write others before it, but a worker must
        // print nothing after its counts.
        var answer = worker.StandardOutput.ReadToEnd().Trim().Split('\n')[^1];
        return answer.Split(';').Select(static one => one.Split('=')).ToDictionary(static one => one[0], static one => (double)Number(one[1]));
    }

    private static Dictionary<string, int> Play(int rate, int seed)
    {
        using var player = new PlayerFolder();
        using var game = new GameDriver(static () => Launch.BeginKnown(isDebug: false, isFarmNew: true));
        SettledPlayer.Prepare(game, Level);
        Rng.Seed(seed);
        // Frame lengths have their own generator, so drawing them takes no numbers from Rng.
        var luck = new Random(seed);
        game.FrameSeconds = rate > 0 ? 1f / rate : 1f / 60f;
        // About 30 frames at 60 a second and 120 at 240, so that each rate draws equally often in
        // game time. The cast cuts off, so a quotient just below 30 gives 29.
        game.DrawEvery = (int)(SecondsBetweenDrawings / game.FrameSeconds);
        if (rate == 0)
            game.RunFrame = seconds =>
            {
                App.Frame(seconds);
                // One frame in ten lasts 0.1 s, three last 1/30 s and six 1/60 s, which is 0.03 s
                // on average.
                game.FrameSeconds = luck.Next(10) switch { 0 => 0.1f, < 4 => 1f / 30f, _ => 1f / 60f };
            };

        var counts = new Dictionary<string, int>();
        var energy = SuperMarketMgr.Instance.mEnergy;
        WQEngineNotifications.DeedDone += (kind, amount, _) =>
        {
            if (kind is DeedKind.CustomerServed or DeedKind.Income or DeedKind.StreetCoins or DeedKind.CropHarvested or DeedKind.OrderSent)
                Count($"{kind}", amount);
        };
        WQEngineNotifications.ResourceChanged += (inventory, item, _, change, _) =>
        {
            if (inventory == "currency" && item == "xp")
                Count("experience", change);
        };
        MarketNotifications.MarketPopularityChange += now =>
        {
            // Only rises count, but the last value follows falls too: from 50 to 40 and then 45
            // adds 0 and then 5.
            Count("energy", Math.Max(0, now - energy));
            energy = now;
        };
        var (shopkeeper, farmer) = (new Shopkeeper(game), new Farmer(game));
        // Three rounds of 600 s in each of two places make the 3600 s of the hour.
        for (var round = 0; round < Rounds; round++)
        {
            shopkeeper.WorkFor(SecondsInEachPlace);
            farmer.WorkFor(SecondsInEachPlace);
        }
        return counts;

        void Count(string what, int amount) => counts[what] = counts.GetValueOrDefault(what) + amount;
    }

    private static int Number(string word) => int.Parse(word, CultureInfo.InvariantCulture);
}
