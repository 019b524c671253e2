using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using Shopvane.Engine;

namespace Shopvane.Bench;

/// <summary>
/// Plays every pair of something under way and something that comes between. A process can
/// only run one game at a time, so several of them share the work.
/// </summary>
internal static class Seams
{
    private const string Worker = "worker", End = "=";
    private const int Short = 60;

    /// <param name="words">The seed; then, to play only some of the pairs, a part of the name of what is under way and of what comes between.</param>
    public static int Run(string[] words)
    {
        if (words is [Worker, var folder])
            return Work(folder);
        var seed = words.Length > 0 ? int.Parse(words[0], CultureInfo.InvariantCulture) : 1;
        var (underWay, comes) = (words.ElementAtOrDefault(1) ?? "", words.ElementAtOrDefault(2) ?? "");
        var pairs = new ConcurrentQueue<(string UnderWay, string Comes)>(
            from row in UnderWay.All.Keys where row.Contains(underWay) from column in Between.All.Keys where column.Contains(comes) select (row, column));
        var (watch, all, failed) = (Stopwatch.StartNew(), pairs.Count, 0);
        var known = new HashSet<string>();
        using var room = new PlayerFolder();
        var settled = Path.Combine(room.Outer, "settled");
        SeamPair.Settle(settled);
        Task.WaitAll(Enumerable.Range(0, Math.Min(all, Environment.ProcessorCount)).Select(_ => Task.Run(Supervise)));
        Console.WriteLine($"{all} pairs in {watch.Elapsed.TotalMinutes:0.0} minutes, {failed} failed");
        return failed;

        void Supervise()
        {
            Process? worker = null;
            while (pairs.TryDequeue(out var pair))
            {
                worker ??= Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["seams", Worker, settled])
                {
                    RedirectStandardInput = true, RedirectStandardOutput = true,
                })!;
                worker.StandardInput.WriteLine($"{seed};{pair.UnderWay};{pair.Comes}");
                List<string> faults = [];
                string? line;
                while ((line = worker.StandardOutput.ReadLine()) is not (null or End))
                    faults.Add(line);
                if (line is null)
                {
                    faults.Add("the program ended");
                    worker = null;
                }
                if (faults.Count == 0)
                    continue;
                lock (known)
                {
                    failed++;
                    // The same fault often breaks a whole row or column, and is told in full only once.
                    var told = faults.Select(fault => known.Add(fault) ? $"\n  {fault}" : $"\n  again {fault[..Math.Min(fault.Length, Short)]}");
                    Console.WriteLine($"seams {seed} \"{pair.UnderWay}\" \"{pair.Comes}\"{string.Concat(told)}");
                }
            }
            worker?.StandardInput.Close();
            worker?.WaitForExit();
        }
    }

    private static int Work(string settled)
    {
        while (Console.ReadLine()?.Split(';') is [var seed, var underWay, var comes])
        {
            foreach (var fault in SeamPair.Play(settled, underWay, comes, int.Parse(seed, CultureInfo.InvariantCulture)))
                Console.WriteLine(fault);
            Console.WriteLine(End);
        }
        return 0;
    }
}
