namespace Shopvane;

/// <summary>
/// Numbers by which servers recognize a request that comes again. If no answer has come, the server may have carried it out, so the next try keeps the number.
/// </summary>
public static class RequestNumbers
{
    /// <summary>The header, or the field, that holds the number.</summary>
    public const string Key = "request-number";

    /// <summary>After this time, the same request is no longer another try: the player means it once more.</summary>
    private const double SecondsToTryAgain = 300.0;

    private static readonly PerRun<Dictionary<string, (string Number, double Until)>> Unanswered = new(static () => []);

    /// <param name="request">Everything by which the request differs from others.</param>
    public static string Take(string request) =>
        Unanswered.Value.Remove(request, out var last) && Clock.RealTime < last.Until ? last.Number : Rng.StrongId();

    /// <summary>Keeps the number for another try. Call this when no answer has come.</summary>
    public static void Keep(string request, string number) => Unanswered.Value[request] = (number, Clock.RealTime + SecondsToTryAgain);
}
