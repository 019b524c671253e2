using System.Diagnostics;
using Shopvane.Engine;

namespace Shopvane.Bench;

/// <summary>Measures how long it takes to read the game data file: at the start, when no code of its reader has run yet, and after that.</summary>
internal static class DataFileBench
{
    private const int Records = 10_000;

    /// <param name="path">Where to write the file that another run measures.</param>
    public static void Run(string? path)
    {
        if (path != null)
        {
            Write(path);
            return;
        }
        var file = MakeFile();
        // The game knows its classes by the time it reads its data: its first scene needs them.
        TypeRegistry.Add(typeof(GameExpression).Assembly);
        _ = TypeRegistry.AllComponents;
        var first = Read(file);
        var best = Enumerable.Range(0, 20).Min(_ => Read(file));
        Console.WriteLine($"{Records} records, {file.Length / 1024} KiB: {first:0} ms at first, then {best:0} ms");
    }

    private static double Read(byte[] file)
    {
        var since = Stopwatch.GetTimestamp();
        var count = WQProtoSerializer2.Deserialize(file).datas.Count;
        return count == Records ? Stopwatch.GetElapsedTime(since).TotalMilliseconds : throw new InvalidDataException($"{count} records");
    }

    /// <summary>Made by another process, so that this one starts cold.</summary>
    private static byte[] MakeFile()
    {
        var path = Path.Combine(Path.GetTempPath(), $"shopvane-bench-{Environment.ProcessId}.bytes");
        try
        {
            using (var maker = Process.Start(Environment.ProcessPath!, [.. Dll(), "data", path]))
                maker.WaitForExit();
            return File.ReadAllBytes(path);
        }
        finally
        {
            File.Delete(path);
        }
    }

    // When the dotnet program runs this one, our DLL is its first argument.
    private static string[] Dll() =>
        Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet" ? [typeof(DataFileBench).Assembly.Location] : [];

    private static void Write(string path)
    {
        var expression = new ProtoExpression { rpnStream = ["0", "playerLevelFloat", "()", "4.0", ">="] };
        var records = new Dictionary<string, ProtoData>();
        for (var i = 0; i < Records; i++)
        {
            KeyValuePair<string, int>[] costs = [new("coin", i), new("Wheat_01", 2)];
            records["record_" + i] = (i % 5) switch
            {
                0 => new ProtoInventoryItem { icon = "coin", purchaseCosts = costs, visibleExpression = expression, source1 = "Windmill_01" },
                1 => new ProtoMill
                {
                    marketIcon = "mill", purchaseCosts = costs, lootTableId = "Wheat_loot", visibleExpression = expression, prefab = "farm/mill",
                },
                2 => new ProtoLootTable { fixedDrops = [new() { item = "coin", amount = 2 }], randomDrops = [new() { item = "key", dropRate = 0.1f }] },
                3 => new ProtoQuest { requirements = expression, tasks = [new("a", "b"), new("c", "d")], rewards = [new("coin", 5, null)] },
                _ => new ProtoSetting { stringValue = "12.5" },
            };
        }
        using var stream = File.Create(path);
        ExportBinSerializerController.WriterProtoDatabase(records, stream);
    }
}
