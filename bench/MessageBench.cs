/*
 * Times writing a request into one reused stream and reading one answer again and again, and
 * prints the mean time and allocation of each. The types are registered and the app is begun
 * before either is measured. The answer is built once beforehand, so its making isn't counted.
 */
using System.Diagnostics;
using QXGame;
using QXNet;
using Shopvane.Engine;
using Shopvane.LocalServices;

namespace Shopvane.Bench;

/// <summary>Measures what it costs to write a request to the game server and to read an answer.</summary>
internal static class MessageBench
{
    private const int Count = 200_000;

    public static void Run()
    {
        TypeRegistry.Add(typeof(GameExpression).Assembly);
        App.Begin();
        var stream = new DataStream();
        var answer = LocalGameLogic.Lite(7, static part =>
        {
            part.WriteUInt16(NetProtocols.UI_TYPE_BAOINFO);
            part.WriteInt32(1);
            part.WriteString16("3f2504e0");
            part.WriteInt32(2);
            part.WriteInt32(3);
            part.WriteByte(1);
        });
        Measure("write a request", () =>
        {
            stream.Reset();
            // The request is created anew in each run, so its own allocation is part of the
            // result.
            new FmRequest(NetProtocols.C_UI_ADD_MARKET, "iw", 12, "Guest").Serialize(stream);
        });
        Measure("read an answer", () => ProtoManager.TryDeserialize(answer));
    }

    private static void Measure(string what, Action action)
    {
        // 20,000 uncounted runs come first, so that first-time costs such as compiling weigh less.
        for (var i = 0; i < Count / 10; i++)
            action();
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        var since = Stopwatch.GetTimestamp();
        for (var i = 0; i < Count; i++)
            action();
        var spent = Stopwatch.GetElapsedTime(since);
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        // Whole-number division: fewer than 200,000 bytes in all show as 0.
        Console.WriteLine($"To {what}: {spent.TotalMicroseconds / Count:0.00} µs, {bytes / Count} bytes");
    }
}
