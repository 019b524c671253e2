using System.Globalization;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Neighbours who came by while the player was away, and could not pass a ripe field.</summary>
internal static class LocalRaids
{
    private const string LastVisit = "NeighboursCameAt";
    private const int Guests = 2;
    private const int FieldsForEach = 2;
    private const int SecondsBetween = 20 * WQTime.HOUR;

    /// <summary>A list of guests, each with what they took; empty when nobody came or nothing was ripe.</summary>
    public static List<object?> Report(List<OrderedMap> friends)
    {
        var now = WQTime.CurrentUnix();
        if (!long.TryParse(Prefs.GetString(LastVisit), NumberStyles.None, CultureInfo.InvariantCulture, out var last) || last > now)
            last = now;
        var isTime = now - last >= SecondsBetween && WQLevelManager.CurLevel >= WQProtoDatabase.GetSetting("GiftingLevelGate");
        if (isTime || last == now)
            Prefs.SetString(LastVisit, now.ToString(CultureInfo.InvariantCulture));
        var ripe = !isTime ? [] : WQEntitiesManager.Instance?.Owner.GetAllInChildren<MillStage>().FindAll(static field => field is { Tap: true, visitDisabled: false }) ?? [];
        return
        [
            .. friends.OrderBy(static _ => Rng.Range(0, 100)).Take(Guests)
                .Zip(ripe.Chunk(FieldsForEach), static (guest, fields) =>
                {
                    guest["stealers"] = fields.Select(static object? (field) => new OrderedMap { ["buildKey"] = field.Key, ["num"] = 1 }).ToList();
                    return guest;
                }),
        ];
    }
}
