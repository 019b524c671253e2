using System.Globalization;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Neighbours who came by while the player was away, and picked something from the ripe fields.</summary>
internal static class LocalRaids
{
    private const string LastVisit = "NeighboursCameAt";

    /// <summary>The guests and what each of them took. Empty if nobody came or little was ripe.</summary>
    public static List<object?> Report()
    {
        var (rule, now) = (Valley.Rules.Visits, WQTime.CurrentUnix());
        if (!long.TryParse(Prefs.GetString(LastVisit), NumberStyles.None, CultureInfo.InvariantCulture, out var last) || last > now)
            last = now;
        var isTime = now - last >= rule.HoursBetween * WQTime.HOUR && WQLevelManager.CurLevel >= rule.FromLevel;
        if (isTime || last == now)
            Prefs.SetString(LastVisit, now.ToString(CultureInfo.InvariantCulture));
        var ripe = isTime ? FindRipeFields() : [];
        if (ripe.Count < rule.RipeFieldsNeeded)
            return [];
        var day = Clock.Today;
        var guests = Valley.FriendsButMara.OrderBy(one => one.Luck(day, Draw.Visits)).Take(rule.Guests[Valley.Luck(0, day, Draw.Visits) < 0.5f ? 0 : 1]);
        return
        [
            .. guests.Zip(ripe.Chunk(rule.FieldsEach), (guest, fields) =>
            {
                var visit = LocalForms.Describe(guest);
                // Some send a present in return.
                if (guest.Luck(day, Draw.Thanks) < rule.ThanksChance)
                    ValleyPost.Send("thanks-crops", guest);
                if (guest.Luck(day, Draw.Likes) < rule.LikeChance)
                    ValleyPost.Like(guest);
                visit["stealers"] = fields.Select(object? (field) => new OrderedMap { ["buildKey"] = field.Key, ["num"] = rule.PiecesAField }).ToList();
                return visit;
            }),
        ];
    }

    private static List<MillStage> FindRipeFields() =>
        WQEntitiesManager.Instance?.Owner.GetAllInChildren<MillStage>().FindAll(static field => field is { Tap: true, visitDisabled: false }) ?? [];
}
