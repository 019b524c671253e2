using System.Globalization;

namespace QX.Vdk;

public delegate void DaduResponseCallback(DaduResponse response);

/// <summary>The result of a call.</summary>
/// <param name="Error">Whether the call failed. The message then says why, and the type names the kind of failure.</param>
/// <param name="Data">Any JSON value, even null.</param>
public readonly record struct DaduResponse(bool Error, string? ErrorMessage, string? ErrorType, object? Data)
{
    public static DaduResponse Offline { get; } = Failure("No internet connection found.", "Internet connection error");

    /// <summary>The answer of a successful call, if it is an object.</summary>
    public OrderedMap? Map => Error ? null : Data as OrderedMap;

    /// <summary>The answer of a successful call as text, whatever it holds; null if there is none.</summary>
    public string? Text => Error || Data is null ? null
        : Data is OrderedMap or List<object?> ? Json.Write(Data)
        : Convert.ToString(Data, CultureInfo.InvariantCulture);

    public static DaduResponse Failure(string message, string type = "0", object? data = null) => new(Error: true, message, type, data);

    /// <summary>Reads one entry of an answer.</summary>
    public static DaduResponse Read(object? entry) => entry switch
    {
        OrderedMap map when !map.ContainsKey("error") && map.TryGetValue("data", out var data) => new DaduResponse(Error: false, null, null, data),
        OrderedMap map when map.GetValueOrDefault("error") is OrderedMap error => Failure(
            QXUtil.GetOrDefault(error, "message", "Unknown error"),
            QXUtil.GetOrDefault(error, "type", "unknown"),
            error.GetValueOrDefault("data") switch { string text => Json.Read(text), OrderedMap data => data, _ => null }),
        _ => Failure("No error hash given!", "noErrorHashGiven"),
    };

    /// <summary>Answers may hold tokens, which must not get into a log.</summary>
    public override string ToString() => Error ? $"{ErrorType}: {ErrorMessage}" : "ok";
}
