using System.Globalization;

namespace Framework;

public static class ADebug
{
    /// <summary>Stops a caller who breaks the rules of what he calls.</summary>
    /// <exception cref="ArgumentException">The condition is not met.</exception>
    public static void Assert(bool condition, string failedReason, params object[] args)
    {
        if (!condition)
            throw new ArgumentException("Assert failed, " + string.Format(CultureInfo.InvariantCulture, failedReason, args));
    }
}
