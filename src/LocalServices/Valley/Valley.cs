using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>
/// Everybody who lives around the player. Nothing is simulated and almost nothing saved: each answer is worked out from the date, the player's number
/// and the tables in "config", even after weeks away.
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

    /// <summary>All neighbours but Mara, who competes with nobody.</summary>
    public static IEnumerable<Neighbour> People => farmers.Value.UserList.Concat(town.Value.People);

    /// <summary>The neighbour who is everybody's friend.</summary>
    public static Neighbour Mara => farmers.Value.EverybodysFriend;

    /// <summary>The player's friends, Mara first. Only to be read between frames.</summary>
    public static IEnumerable<Neighbour> Friends =>
        (FriendSystemServerManager.Instance?.Friends ?? []).Select(static uid => Find((ulong)uid)).OfType<Neighbour>();

    /// <summary>The player's friends without Mara. Only to be read between frames.</summary>
    public static IEnumerable<Neighbour> FriendsButMara => Friends.Where(static one => one != Mara);

    /// <summary>Neighbours who aren't the player's friends. Only to be read between frames.</summary>
    public static IEnumerable<Neighbour> Strangers => People.Where(static one => FriendSystemServerManager.Instance?.IsStranger((int)one.Id) != false);

    public static IReadOnlyList<ValleyFamily> Families => town.Value.Families;

    public static IReadOnlyList<ValleyAlliance> Alliances => town.Value.Alliances;

    /// <summary>How many days the player has been in the valley. Days away count less.</summary>
    public static float Age => ValleyBook.Instance?.Age ?? 0f;

    /// <summary>The neighbour with this number, or null.</summary>
    public static Neighbour? Find(ulong id) => byId.Value.GetValueOrDefault(id);

    /// <summary>Like <see cref="Find(ulong)"/>, for a number that was sent or saved as text.</summary>
    public static Neighbour? Find(string id) => ulong.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? Find(number) : null;

    /// <summary>A random number from 0 to 1 that stays the same for the whole day.</summary>
    /// <param name="who">The neighbour's number; 0 for what concerns nobody in particular.</param>
    public static float Luck(ulong who, int day, Draw what)
    {
        // A plain product would let everybody's luck rise and fall together.
        var mixed = unchecked(((uint)who + 65536u * (uint)what) * 2654435761u ^ (uint)day * 2246822519u ^ (uint)SocialNet.UserID * 3266489917u);
        mixed = unchecked((mixed ^ mixed >> 15) * 3266489917u);
        mixed = unchecked((mixed ^ mixed >> 13) * 2246822519u);
        return (mixed >> 16) / 65535f;
    }

    public static int DayOf(DateTime time) => DateOnly.FromDateTime(time).DayNumber;

    /// <summary>The day on which the week began, a Monday.</summary>
    public static int WeekOf(DateTime time) => DayOf(time) - ((int)time.DayOfWeek + 6) % 7;

    /// <summary>How much of the families' week has passed, from 0 to 1. It ends on Saturday night, as their contests pause on Sundays.</summary>
    public static float PartOfFamilyWeek(DateTime time) => Math.Min(1f, (DayOf(time) - WeekOf(time) + (float)time.TimeOfDay.TotalDays) / 6f);

    /// <summary>
    /// Whether a new week has begun. Setting the clock back over a Monday doesn't make that Monday count again,
    /// unless the clock had been more than a week ahead.
    /// </summary>
    /// <param name="known">The day on which the last known week began; 0 for none.</param>
    public static bool IsOver(int known, int week) => week > known || week < known - 7;

    public static string InPlayersLanguage(string english, string chinese) =>
        LanguageMgr.Instance?.CurLanguageType == SystemLanguage.Chinese && chinese.Length > 0 ? chinese : english;

    /// <summary>Starts to read the largest tables in the background, as reading them when they are first needed would stall a frame.</summary>
    internal static void ReadAhead() => Background.Run(static () =>
    {
        _ = (byId.Value, Rules, NeighbourStall.Rules);
        return Task.CompletedTask;
    });

    /// <summary>Reads one of the neighbours' tables from the folder "config".</summary>
    public static T Read<T>(string file) => JsonSerializer.Deserialize<T>(File.ReadAllText(Path.Combine(Assets.Folder, "config", file)), Reading)!;

    internal sealed record Farmers(List<Neighbour> UserList, Neighbour EverybodysFriend);

    internal sealed record Town(List<Neighbour> People, List<ValleyFamily> Families, List<ValleyAlliance> Alliances);

    /// <summary>
    /// Compiles the readers of the tables that every start needs into the game. With these, a value that a table leaves out only keeps its
    /// default if the property has a "set", not an "init".
    /// </summary>
    [JsonSerializable(typeof(Farmers))]
    [JsonSerializable(typeof(Town))]
    [JsonSerializable(typeof(ValleyRules))]
    [JsonSerializable(typeof(StallRules))]
    private sealed partial class TablesAtStart : JsonSerializerContext;
}
