using System.Security.Cryptography;

namespace Shopvane.Engine;

/// <summary>The game's chance. Tests give it a seed; nothing else asks .NET for random values.</summary>
public static class Rng
{
    private static readonly PerRun<Random> Source = new(() => new Random());

    private static readonly PerRun<Random> SharedSource = new(() => new SharedRandom(Random.Shared.Next()));

    private static readonly PerRun<bool> IsSeeded = new(static () => false);

    /// <summary>For what isn't the game itself, such as services on other threads: they take nothing out of its row.</summary>
    public static Random Shared => SharedSource.Value;

    public static void Seed(int seed) => (Source.Value, SharedSource.Value, IsSeeded.Value) = (new Random(seed), new SharedRandom(seed), true);

    /// <summary>From min up to but without max; min when the range is empty.</summary>
    public static int Range(int min, int max) => max <= min ? min : Source.Value.Next(min, max);

    /// <summary>From min to max, both included; min when the range is empty.</summary>
    public static float Range(float min, float max) => max <= min ? min : min + (max - min) * Value;

    /// <summary>From 0 to 1, both included.</summary>
    public static float Value => Source.Value.Next(0x1000001) / (float)0x1000000;

    public static T Pick<T>(IReadOnlyList<T> list) => list[Range(0, list.Count)];

    /// <summary>From 0 up to but without count. For draws that players pay for: only a seed lets them be foreseen.</summary>
    public static int Unforeseeable(int count) => IsSeeded.Value ? Source.Value.Next(count) : RandomNumberGenerator.GetInt32(count);

    public static byte[] StrongBytes(int count) => RandomNumberGenerator.GetBytes(count);

    /// <summary>An id that nobody can guess: 32 hexadecimal digits.</summary>
    public static string StrongId() => Convert.ToHexStringLower(StrongBytes(16));

    private sealed class SharedRandom(int seed) : Random(seed)
    {
        private readonly Lock gate = new();

        public override int Next(int maxValue)
        {
            lock (gate)
                return base.Next(maxValue);
        }

        public override int Next(int minValue, int maxValue)
        {
            lock (gate)
                return base.Next(minValue, maxValue);
        }

        public override double NextDouble()
        {
            lock (gate)
                return base.NextDouble();
        }

        public override float NextSingle()
        {
            lock (gate)
                return base.NextSingle();
        }
    }
}
