using System.Globalization;
using QRCoder;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>What the publisher knows of people around the player: neighbours who aren't friends yet.</summary>
internal static class LocalNearby
{
    private const string Came = "CameByInvitation";

    /// <summary>Neighbours who have come because the player invited them.</summary>
    public static List<string> Invited => [.. Prefs.GetString(Came).Split(',', StringSplitOptions.RemoveEmptyEntries)];

    public static string Near() => Write(Valley.Strangers.Where(static one => one.IsHome).OrderBy(static one => one.Metres).Take(Valley.Rules.Nearby.Most));

    /// <summary>Neighbours who shake at the same time as the player. There are always some.</summary>
    public static string Shaking() => Write(Valley.Strangers.OrderByDescending(static one => one.IsHome).ThenBy(static _ => Rng.Value).Take(3));

    public static string Rows(string text)
    {
        using var maker = new QRCodeGenerator();
        using var code = maker.CreateQrCode(text, QRCodeGenerator.ECCLevel.M);
        return string.Join('\n', code.ModuleMatrix.Select(static row => string.Concat(row.Cast<bool>().Select(static dark => dark ? '1' : '0'))));
    }

    public static void Note(string id)
    {
        if (!Invited.Contains(id))
            Prefs.SetString(Came, string.Join(',', Invited.Append(id)));
    }

    private static string Write(IEnumerable<Neighbour> people) => Json.Write(new OrderedMap
    {
        ["data"] = people
            .Select(static object? (one) => new OrderedMap { ["uid"] = one.Id.ToString(CultureInfo.InvariantCulture), ["distance"] = one.Metres })
            .ToList(),
    });
}
