using System.Globalization;
using System.Text.Json.Serialization;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>
/// Somebody who lives in the valley, with the same number, face, level and shop wherever the player meets them. What grows and changes is
/// worked out from the date when it is asked for.
/// </summary>
public sealed record Neighbour
{
    public ulong Id { get; init; }

    [JsonPropertyName("name")] public string EnglishName { get; set; } = "";

    public string NameZh { get; set; } = "";

    [JsonPropertyName("about")] public string EnglishAbout { get; set; } = "";

    public string AboutZh { get; set; } = "";

    /// <summary>0 for a man, 1 for a woman.</summary>
    public int Sex { get; init; }

    /// <summary>One of the game's own faces, for a neighbour without a suit.</summary>
    [JsonPropertyName("face")] public int StandardFace { get; init; }

    [JsonIgnore] public int Face => Suit.Length > 0 ? (int)Id : StandardFace;

    /// <summary>The farm's level on the valley's first day.</summary>
    [JsonPropertyName("level")] public int FirstLevel { get; init; }

    /// <summary>The shop's praise on the valley's first day; null for as much as suits the level.</summary>
    [JsonPropertyName("praise")] public int? FirstPraise { get; init; }

    /// <summary>How fast the farm grows; 1 is as fast as a busy player's.</summary>
    public float Pace { get; init; }

    /// <summary>The hours at home, as in "7-9,16-21".</summary>
    public string Home { get; set; } = "";

    /// <summary>The crops that grow on the fields.</summary>
    public string[] Grows { get; set; } = [];

    /// <summary>Goods that the neighbour likes best to buy.</summary>
    public string[] Buys { get; set; } = [];

    /// <summary>Generosity, from 1 to 5.</summary>
    public int Gives { get; init; }

    /// <summary>The way of talking: warm, dry, chatty, proud, shy or dreamy.</summary>
    public string Talk { get; set; } = "";

    /// <summary>The neighbour's clothes, as the wardrobe writes them; empty for those of the face's own figure.</summary>
    public string Suit { get; set; } = "";

    [JsonIgnore] public string Name => Valley.InPlayersLanguage(EnglishName, NameZh);

    [JsonIgnore] public string About => Valley.InPlayersLanguage(EnglishAbout, AboutZh);

    /// <summary>The farm's level. All neighbours follow the same curve, but start at different points and have their own pace.</summary>
    [JsonIgnore]
    public int Level
    {
        get
        {
            var road = Valley.Rules.Growth;
            return Pace == 0f ? FirstLevel : (int)(Curve.At(road.Days, road.Levels, Curve.At(road.Levels, road.Days, FirstLevel) + Pace * Valley.Age) + 1e-4f);
        }
    }

    /// <summary>The shop's praise, which grows like <see cref="Level"/>.</summary>
    [JsonIgnore]
    public int Praise
    {
        get
        {
            var road = Valley.Rules.Growth;
            var first = FirstPraise ?? Curve.At(road.PraiseDays, road.Praise, Curve.At(road.Levels, road.Days, FirstLevel));
            return (int)Curve.At(road.PraiseDays, road.Praise, Curve.At(road.Praise, road.PraiseDays, first) + Pace * Valley.Age);
        }
    }

    /// <summary>How many like the farm, not counting the player.</summary>
    public int Likes => Valley.Rules.Likes.ForEachGenerosity * Gives + Level / Valley.Rules.Likes.LevelsForEach;

    public bool IsHome => IsHomeAt(Clock.LocalNow);

    /// <summary>How long ago the neighbour was last at home, to half an hour; 0 for now, and two days at most.</summary>
    public int SecondsSinceHome
    {
        get
        {
            const int HalfHour = 1800, Longest = 2 * 86400;
            var seconds = 0;
            while (seconds < Longest && !IsHomeAt(Clock.LocalNow.AddSeconds(-seconds)))
                seconds += HalfHour;
            return seconds;
        }
    }

    /// <summary>The distance from the player. Most neighbours live near.</summary>
    public int Metres => (int)MathF.Round(float.Lerp(Valley.Rules.Nearby.Metres[0], Valley.Rules.Nearby.Metres[1], MathF.Pow(Luck(0, Draw.Near), 2f)));

    /// <summary>Fills the names of the speaker and the player, and the player's level, into a line.</summary>
    public string Say(string words) => words
        .Replace("{speaker}", Name, StringComparison.Ordinal)
        .Replace("{player}", GameRegister.getPlayerName(), StringComparison.Ordinal)
        .Replace("{level}", $"{WQLevelManager.CurLevel}", StringComparison.Ordinal);

    /// <summary>A random number from 0 to 1, the same whenever it is asked for.</summary>
    /// <param name="day">See <see cref="Valley.DayOf"/>. It can also be a week, or the same number always.</param>
    /// <param name="what">What the number is drawn for.</param>
    public float Luck(int day, Draw what) => Valley.Luck(Id, day, what);

    /// <summary>What the neighbour contributes to their family in a week.</summary>
    public int WeekForFamily(int monday)
    {
        var week = Valley.Rules.Families.MemberWeek;
        return (int)((week[0] + week[1] * Gives) * (0.6f + 0.8f * Luck(monday, Draw.Member)));
    }

    /// <summary>Whether the neighbour is at home. The hours shift a little each day, and now and then the neighbour is out all day.</summary>
    public bool IsHomeAt(DateTime time)
    {
        var (rule, day) = (Valley.Rules.Home, Valley.DayOf(time));
        if (Luck(day, Draw.Home) < 1f / rule.OutOneDayIn)
            return false;
        var hour = (float)time.TimeOfDay.TotalHours - (Luck(day + 1, Draw.Home) * 2f - 1f) * rule.ShiftMinutes / 60f;
        return Home.Split(',').Select(static part => part.Split('-')).Any(part => Hour(part[0]) <= hour && hour < Hour(part[1]));

        static int Hour(string text) => int.Parse(text, CultureInfo.InvariantCulture);
    }
}
