using System.Globalization;

namespace Shopvane;

/// <summary>Asks the publisher who is near. The web server then tells more about them.</summary>
public static class NearByManager
{
    private const int Most = 3, Kilometre = 1000;

    private static readonly PerRun<Dictionary<string, string>> Distances = new(static () => []);

    /// <summary>How far away the players of the last search are, by their numbers.</summary>
    public static IReadOnlyDictionary<string, string> uidPos => Distances.Value;

    /// <param name="found">Gets the players' numbers, each followed by a comma.</param>
    public static void getNearBy(int page, Action<string> found) => GameCenter.Sdk?.showNearByPlayer(page, answer =>
    {
        Distances.Value.Clear();
        var near = Read(answer);
        if (near.Count == 0)
            Haoyou.Tell(GameText.Of("nearby_none"));
        // Some at random: the same people every time would be dull.
        foreach (var one in near.Count > Most ? near.SkipLast(1).OrderBy(static _ => Rng.Value).Take(Most) : near)
            Distances.Value.TryAdd(Id(one), Distance(SavedValue.Read(one, "distance", 0)));
        found(Join(Distances.Value.Keys));
    });

    /// <summary>Asks the publisher who else is shaking a phone right now.</summary>
    /// <param name="found">As for <see cref="getNearBy"/>.</param>
    public static void GetShakePlayerList(Action<string> found) => GameCenter.Sdk?.getShakePlayerList(answer =>
    {
        Distances.Value.Clear();
        found(Join(Read(answer).Take(Most).Select(Id)));
    });

    /// <summary>Whether a text is a player's number. Texts from outside become part of a request, so they may only have digits.</summary>
    public static bool IsNumber(string id) => ulong.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out _);

    private static List<OrderedMap> Read(string answer) =>
        (SavedValue.Records(Json.ReadMap(answer) ?? [], "data") ?? []).FindAll(static one => IsNumber(Id(one)) && Id(one) != $"{SocialNet.UserID}");

    private static string Id(OrderedMap one) => SavedValue.Read(one, "uid", "");

    private static string Distance(int metres) => metres > Kilometre ? GameText.Of("nearby_km", metres / Kilometre) : GameText.Of("nearby_m", metres);

    private static string Join(IEnumerable<string> ids) => string.Concat(ids.Select(static id => id + ","));
}
