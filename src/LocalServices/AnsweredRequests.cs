namespace Shopvane.LocalServices;

/// <summary>Remembers answers by the numbers of their requests. A request that comes again isn't carried out again, but gets the same answer.</summary>
internal sealed class AnsweredRequests<T> where T : class
{
    private const int Most = 200;

    private readonly Lock gate = new();
    private readonly OrderedDictionary<string, T> answers = [];

    /// <param name="number">Null or empty for a request that may be repeated.</param>
    /// <param name="carryOut">Returns null for a refusal, which isn't remembered.</param>
    public T? Once(string? number, Func<T?> carryOut)
    {
        if (string.IsNullOrEmpty(number))
            return carryOut();
        lock (gate)
        {
            if (answers.TryGetValue(number, out var known))
                return known;
            if (carryOut() is not { } answer)
                return null;
            answers[number] = answer;
            if (answers.Count > Most)
                answers.RemoveAt(0);
            return answer;
        }
    }
}
