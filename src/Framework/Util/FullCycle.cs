namespace Shopvane;

/// <summary>
/// Draws every number from 0 to n - 1 once in a scrambled order, and then starts over. The seed and the count
/// of used numbers restore it, so that closing the game gives nobody a second throw.
/// </summary>
public sealed class FullCycle
{
    private static readonly Dictionary<int, int[]> primeCache = [];

    private readonly int n;
    private readonly int prime;
    private int curr;
    private int useCount;

    /// <param name="useCount">How many numbers were used before.</param>
    public FullCycle(int seed, int n, int useCount = 0)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(seed);
        this.n = n;
        this.useCount = useCount;
        var primes = GetPrimes(n);
        prime = primes[seed % primes.Length];
        curr = seed % n;
    }

    public int PeekInt()
    {
        for (; useCount > 0; useCount--)
            curr = (curr + prime) % n;
        return (curr + prime) % n;
    }

    public int NextInt() => curr = PeekInt();

    /// <summary>The steps that reach every number of a cycle.</summary>
    private static int[] GetPrimes(int n)
    {
        if (primeCache.TryGetValue(n, out var known))
            return known;
        var primes = Enumerable.Range(n / 3 + 1, Math.Max(0, n - 1 - n / 3)).Where(i => IsPrime(i) && n % i != 0).ToArray();
        if (primes.Length == 0)
            throw new ArgumentException("Bad prime in FullCycle");
        return primeCache[n] = primes;
    }

    private static bool IsPrime(int n)
    {
        // 1 counts as a prime here, as it always has: saved sequences rely on the list.
        for (var divisor = 2; divisor < (int)(MathF.Sqrt(n) + 1f); divisor++)
            if (n % divisor == 0)
                return false;
        return true;
    }
}
