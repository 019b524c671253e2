using System.Security.Cryptography;

namespace Shopvane.Engine;

/// <summary>The game's random numbers. Tests give them a seed; no other code asks .NET for random values.</summary>
public static class Rng
{
    private static readonly PerRun<Random> Source = new(() => new Random());

    private static readonly PerRun<Random> SharedSource = new(() => new SharedRandom(Random.Shared.Next()));

    private static readonly PerRun<bool> IsSeeded = new(static () => false);

    /// <summary>For code outside the game itself, such as services on other threads: the game's own sequence stays as it is.</summary>
    public static Random Shared => SharedSource.Value;

    /// <summary>From 0 to 1, both included.</summary>
    public static float Value => Source.Value.Next(0x1000001) / (float)0x1000000;

    public static void Seed(int seed) => (Source.Value, SharedSource.Value, IsSeeded.Value) = (new Random(seed), new SharedRandom(seed), true);

    /// <summary>At least min and less than max; min when the range is empty.</summary>
    public static int Range(int min, int max) => max <= min ? min : Source.Value.Next(min, max);

    /// <summary>From min to max, both included; min when the range is empty.</summary>
    public static float Range(float min, float max) => max <= min ? min : min + (max - min) * Value;

    public static T Pick<T>(IReadOnlyList<T> list) => list[Range(0, list.Count)];

    /// <summary>From 0 to count - 1, for draws that players pay for: without a seed nobody can predict them.</summary>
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
