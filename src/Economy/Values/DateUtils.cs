using System.Globalization;

namespace Economy;

/// <summary>The service's dates, in the many forms that it has written over the years.</summary>
public static class DateUtils
{
    /// <summary>For each form, the shortest length of its text, then start and length of year, month, day, hour, minute, second and milliseconds.</summary>
    private static readonly int[][] Shapes =
    [
        [29, 0, 5, 5, 3, 8, 3, 11, 3, 14, 3, 17, 3, 20, 4],
        [25, 0, 4, 5, 2, 8, 2, 11, 2, 14, 2, 17, 2],
        [24, 0, 4, 5, 2, 8, 2, 11, 2, 14, 2, 17, 2, 20, 2],
        [20, 0, 4, 5, 2, 8, 2, 11, 2, 14, 2, 17, 2],
        [22, 0, 4, 5, 4, 10, 2, 13, 2, 16, 2, 19, 2],
        [24, 0, 4, 5, 4, 10, 4, 15, 2, 18, 2, 21, 2],
        [24, 0, 4, 5, 4, 10, 2, 13, 2, 18, 2, 21, 2],
        [28, 0, 4, 5, 4, 10, 4, 15, 4, 20, 4, 25, 2],
        [10, 0, 4, 5, 2, 8, 2],
    ];

    /// <returns>Null for the minimum date.</returns>
    public static string? DateToISO8601(DateTime date)
    {
        if (date == DateTime.MinValue)
            return null;
        var utc = date.Kind == DateTimeKind.Utc ? date : date - Clock.TimeZone.GetUtcOffset(DateTime.SpecifyKind(date, DateTimeKind.Unspecified));
        return utc.ToString("yyyy-MM-dd'T'HH:mm:ss'Z'", CultureInfo.InvariantCulture);
    }

    /// <summary>The time in the text counts as UTC, whatever zone it names, because that is what was signed.</summary>
    /// <returns>The current time, if the text is empty.</returns>
    /// <exception cref="FormatException">The text is no date.</exception>
    public static DateTime DateFromISO8601(string? text)
    {
        if (text?.Trim() is not { Length: > 0 } date || date == "null")
            return Clock.LocalNow;
        foreach (var shape in Shapes)
            if (date.Length >= shape[0] && Read(date, shape) is { } read)
                return read;
        throw new FormatException("Could not parse date: " + date);
    }

    private static DateTime? Read(string text, int[] shape)
    {
        Span<int> parts = stackalloc int[7];
        for (var i = 0; i < shape.Length / 2; i++)
            if (!int.TryParse(text.AsSpan(shape[(2 * i) + 1], shape[(2 * i) + 2]), CultureInfo.InvariantCulture, out parts[i]))
                return null;
        try
        {
            return new DateTime(parts[0], parts[1], parts[2], parts[3], parts[4], parts[5], parts[6], DateTimeKind.Utc);
        }
        catch (ArgumentOutOfRangeException)
        {
            return null;
        }
    }
}
