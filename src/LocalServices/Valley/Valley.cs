using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>
/// Everybody who lives around the player. Nothing is played through and next to nothing kept: each answer follows from the date, the player's
/// number and the tables in "config", in one go, also after weeks away.
/// </summary>
public static partial class Valley
{
    private static readonly JsonSerializerOptions Reading =
        new(JsonSerializerDefaults.Web)
        {
            RespectNullableAnnotations = true,
            RespectRequiredConstructorParameters = true,
            TypeInfoResolver = JsonTypeInfoResolver.Combine(TablesAtStart.Default, new DefaultJsonTypeInfoResolver()),
        };

    private static readonly PerRun<ValleyRules> rules = new(static () => Read<ValleyRules>("valley/rules.json"));
    private static readonly PerRun<Farmers> farmers = new(static () => Read<Farmers>("neighbours.json"));
    private static readonly PerRun<Town> town = new(static () => Read<Town>("town.json"));
    private static readonly PerRun<Dictionary<ulong, Neighbour>> byId = new(static () => People.Append(Mara).ToDictionary(static one => one.Id));

    public static ValleyRules Rules => rules.Value;

    /// <summary>All but Mara, who competes with nobody.</summary>
    public static IEnumerable<Neighbour> People => farmers.Value.UserList.Concat(town.Value.People);

    /// <summary>Everybody's friend.</summary>
    public static Neighbour Mara => farmers.Value.EverybodysFriend;

    /// <summary>The player's, Mara first. Only between frames.</summary>
    public static IEnumerable<Neighbour> Friends =>
        (FriendSystemServerManager.Instance?.Friends ?? []).Select(static uid => Find((ulong)uid)).OfType<Neighbour>();

    /// <summary>Only between frames.</summary>
    public static IEnumerable<Neighbour> FriendsButMara => Friends.Where(static one => one != Mara);

    /// <summary>Everybody else. Only between frames.</summary>
    public static IEnumerable<Neighbour> Strangers => People.Where(static one => FriendSystemServerManager.Instance?.IsStranger((int)one.Id) != false);

    public static IReadOnlyList<ValleyFamily> Families => town.Value.Families;

    public static IReadOnlyList<ValleyAlliance> Alliances => town.Value.Alliances;

    /// <summary>In days. It waits for a player who is away.</summary>
    public static float Age => ValleyBook.Instance?.Age ?? 0f;

    /// <summary>Null for who lives elsewhere.</summary>
    public static Neighbour? Find(ulong id) => byId.Value.GetValueOrDefault(id);

    /// <summary>The same for a number that was sent or kept as a text.</summary>
    public static Neighbour? Find(string id) => ulong.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? Find(number) : null;

    /// <summary>From 0 to 1, always the same for one day.</summary>
    /// <param name="who">0 for what concerns nobody in particular.</param>
    public static float Luck(ulong who, int day, Draw what)
    {
        // A plain product of all would let everybody's luck rise and fall together.
        var mixed = unchecked(((uint)who + 65536u * (uint)what) * 2654435761u ^ (uint)day * 2246822519u ^ (uint)SocialNet.UserID * 3266489917u);
        mixed = unchecked((mixed ^ mixed >> 15) * 3266489917u);
        mixed = unchecked((mixed ^ mixed >> 13) * 2246822519u);
        return (mixed >> 16) / 65535f;
    }

    public static int DayOf(DateTime time) => DateOnly.FromDateTime(time).DayNumber;

    /// <summary>The day on which the week began, a Monday.</summary>
    public static int WeekOf(DateTime time) => DayOf(time) - ((int)time.DayOfWeek + 6) % 7;

    /// <summary>
    /// Whether a week is over. A clock that is set back over a Monday ends none, so that the Monday doesn't count again; one that was far
    /// ahead does.
    /// </summary>
    /// <param name="known">When the last one that was seen began; 0 for none.</param>
    public static bool IsOver(int known, int week) => week > known || week < known - 7;

    public static string InPlayersLanguage(string english, string chinese) =>
        LanguageMgr.Instance?.CurLanguageType == SystemLanguage.Chinese && chinese.Length > 0 ? chinese : english;

    /// <summary>Begins to read the largest tables beside the game: whoever asked for them first would stop a frame.</summary>
    internal static void ReadAhead() => Background.Run(static () =>
    {
        _ = (byId.Value, Rules, NeighbourStall.Rules);
        return Task.CompletedTask;
    });

    /// <summary>A table of the neighbours' from the folder "config".</summary>
    public static T Read<T>(string file) => JsonSerializer.Deserialize<T>(File.ReadAllText(Path.Combine(Assets.Folder, "config", file)), Reading)!;

    internal sealed record Farmers(List<Neighbour> UserList, Neighbour EverybodysFriend);

    internal sealed record Town(List<Neighbour> People, List<ValleyFamily> Families, List<ValleyAlliance> Alliances);

    /// <summary>
    /// What each start reads: their readers are compiled with the game and not each time. They only keep the usual value of what a table
    /// leaves out where it can be set later.
    /// </summary>
    [JsonSerializable(typeof(Farmers))]
    [JsonSerializable(typeof(Town))]
    [JsonSerializable(typeof(ValleyRules))]
    [JsonSerializable(typeof(StallRules))]
    private sealed partial class TablesAtStart : JsonSerializerContext;
}
