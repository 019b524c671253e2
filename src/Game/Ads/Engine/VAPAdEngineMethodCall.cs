using System.Globalization;
using System.Text;
using QX.Vdk;

namespace Vap;

/// <summary>
/// A request to the advertising engine. It says next to nothing about the player's computer: only one random number tells it from others. Without
/// an address, which is the rule, nothing is sent.
/// </summary>
/// <param name="method">"selectAds", "report" or "completeActivity".</param>
/// <param name="arguments">What is asked or reported.</param>
public sealed class VAPAdEngineMethodCall(string method, OrderedMap arguments)
{
    private const string DADU_VERSION = "1.2", VAP_VERSION = "2.5.3", InstallationKey = "AdInstallation", Credit = "completeActivity", Select = "selectAds";

    /// <summary>Characters that are written as numbers, besides control characters and all that aren't ASCII.</summary>
    private const string Escaped = "!\"#$%&'+,/:;<=>?@[\\]^`{|}";

    /// <summary>The environment of the engine that answers.</summary>
    public static string? VAP_PLUGIN { get; set; }

    private static string Installation
    {
        get
        {
            if (Prefs.GetString(InstallationKey).Length == 0)
                Prefs.SetString(InstallationKey, $"{Guid.NewGuid()}");
            return Prefs.GetString(InstallationKey);
        }
    }

    /// <param name="answered">Gets null if there is no answer.</param>
    public void send(Action<OrderedMap?> answered)
    {
        if (!AdManager.IsOn || ServiceAddresses.Current.AdEngine is not { Length: > 0 } address)
        {
            answered(null);
            return;
        }
        new HTTP.Request("POST", address, Encoding.UTF8.GetBytes(getParams(DaduClientV2.Singleton.BuildToken()))).Send(done =>
            answered(done.response is { status: 200 } response && Json.Read(response.Text) is OrderedMap answer ? answer : null));
    }

    public string getParams(OrderedMap? token)
    {
        var all = new OrderedMap();
        foreach (var (key, value) in arguments)
            all[key] = value;
        if (method != Credit)
        {
            all["misc"] = new OrderedMap { ["clientId"] = (long)QXConstants.ClientId };
            all["context"] = getContext();
        }
        var envelope = new OrderedMap { ["c"] = new List<object?> { new OrderedMap { ["m"] = $"{VAP_PLUGIN}.{method}", ["al"] = all } } };
        if (token is not null)
            envelope["t"] = token;
        return $"v={DADU_VERSION}&p={Escape(Json.Write(envelope))}";
    }

    private OrderedMap getContext()
    {
        var context = new OrderedMap { ["device.idfa"] = Installation, ["device.limitedAdTracking"] = true, ["device.os"] = "Desktop" };
        if (method == Select)
        {
            context["user.gamelist"] = new List<object?>();
            context["requestId"] = $"{Guid.NewGuid()}";
        }
        context["client.type"] = "MobileNative";
        context["client.version"] = VAP_VERSION;
        context["device.connection"] = WQNetStatus.IsOnline() ? "WIFI" : "DISCONNECTED";
        return context;
    }

    private static string Escape(string text)
    {
        var escaped = new StringBuilder();
        foreach (var letter in Encoding.UTF8.GetBytes(text))
            if (letter == ' ')
                escaped.Append('+');
            else if (letter is < 0x20 or > 0x7E || Escaped.Contains((char)letter))
                escaped.Append(CultureInfo.InvariantCulture, $"%{letter:x2}");
            else
                escaped.Append((char)letter);
        return escaped.ToString();
    }
}
