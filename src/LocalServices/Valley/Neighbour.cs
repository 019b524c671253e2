using System.Globalization;
using System.Text.Json.Serialization;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>
/// Somebody who lives in the valley: one number, face, level and shop, wherever the player meets them. What grows and changes is worked
/// out from the date when it is asked for.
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

    /// <summary>One of the game's, for who has no suit.</summary>
    [JsonPropertyName("face")] public int StandardFace { get; init; }

    [JsonIgnore] public int Face => Suit.Length > 0 ? (int)Id : StandardFace;

    /// <summary>On the valley's first day.</summary>
    [JsonPropertyName("level")] public int FirstLevel { get; init; }

    /// <summary>The same; null for what belongs to the level.</summary>
    [JsonPropertyName("praise")] public int? FirstPraise { get; init; }

    /// <summary>How fast the farm grows; 1 is as fast as a busy player's.</summary>
    public float Pace { get; init; }

    /// <summary>The hours at home, as in "7-9,16-21".</summary>
    public string Home { get; set; } = "";

    /// <summary>Crops on the fields.</summary>
    public string[] Grows { get; set; } = [];

    /// <summary>What is bought first at a stall.</summary>
    public string[] Buys { get; set; } = [];

    /// <summary>Generosity, from 1 to 5.</summary>
    public int Gives { get; init; }

    /// <summary>The manner: warm, dry, chatty, proud, shy or dreamy.</summary>
    public string Talk { get; set; } = "";

    /// <summary>What they wear, as the wardrobe writes it; empty for what their face's own figure wears.</summary>
    public string Suit { get; set; } = "";

    [JsonIgnore] public string Name => Valley.InPlayersLanguage(EnglishName, NameZh);

    [JsonIgnore] public string About => Valley.InPlayersLanguage(EnglishAbout, AboutZh);

    /// <summary>Of the farm. Everybody walks the same road, from an own place and at an own pace.</summary>
    [JsonIgnore]
    public int Level
    {
        get
        {
            var road = Valley.Rules.Growth;
            return Pace == 0f ? FirstLevel : (int)(Curve.At(road.Days, road.Levels, Curve.At(road.Levels, road.Days, FirstLevel) + Pace * Valley.Age) + 1e-4f);
        }
    }

    /// <summary>Of the shop.</summary>
    [JsonIgnore]
    public int Praise
    {
        get
        {
            var road = Valley.Rules.Growth;
            var first = FirstPraise ?? Curve.At(road.Days, road.Praise, Curve.At(road.Levels, road.Days, FirstLevel));
            return (int)Curve.At(road.PraiseDays, road.Praise, Curve.At(road.Praise, road.PraiseDays, first) + Pace * Valley.Age);
        }
    }

    /// <summary>How many like the farm, besides the player.</summary>
    public int Likes => Valley.Rules.Likes.ForEachGenerosity * Gives + Level / Valley.Rules.Likes.LevelsForEach;

    public bool IsHome => IsHomeAt(Clock.LocalNow);

    /// <summary>Most live near.</summary>
    public int Metres => (int)MathF.Round(float.Lerp(Valley.Rules.Nearby.Metres[0], Valley.Rules.Nearby.Metres[1], MathF.Pow(Luck(0, Draw.Near), 2f)));

    /// <summary>Their words, with the names of who speaks and who is meant.</summary>
    public string Say(string words) => words
        .Replace("{speaker}", Name, StringComparison.Ordinal)
        .Replace("{player}", GameRegister.getPlayerName(), StringComparison.Ordinal)
        .Replace("{level}", $"{WQLevelManager.CurLevel}", StringComparison.Ordinal);

    /// <summary>From 0 to 1, the same whenever it is asked for.</summary>
    /// <param name="day">See <see cref="Valley.DayOf"/>; a week or nothing at all will do as well.</param>
    /// <param name="what">What it is drawn for.</param>
    public float Luck(int day, Draw what) => Valley.Luck(Id, day, what);

    /// <summary>What they bring for their family in a week.</summary>
    public int WeekForFamily(int monday)
    {
        var week = Valley.Rules.Families.MemberWeek;
        return (int)((week[0] + week[1] * Gives) * (0.6f + 0.8f * Luck(monday, Draw.Member)));
    }

    /// <summary>Half an hour earlier or later each day, and now and then not at all.</summary>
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
