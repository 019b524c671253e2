using System.Text.Json.Serialization;
using QXFamily;

namespace Shopvane.LocalServices;

/// <summary>A family of neighbours who work together.</summary>
public sealed record ValleyFamily
{
    public int Id { get; init; }

    [JsonPropertyName("name")] public string EnglishName { get; set; } = "";

    public string NameZh { get; set; } = "";

    [JsonPropertyName("level")] public int FirstLevel { get; init; }

    /// <summary>What the members had contributed before the valley's first day.</summary>
    [JsonPropertyName("contribution")] public int FirstContribution { get; init; }

    public ulong Leader { get; init; }

    public int FromLevel { get; init; }

    public ulong[] Members { get; set; } = [];

    [JsonIgnore] public int Level => Math.Max(FirstLevel, FamilyConfManager.LevelFor(Contribution));

    /// <summary>How many members the family can have.</summary>
    [JsonIgnore] public int Room => Valley.Rules.Families.Room + (Level - 1) / Valley.Rules.Families.LevelsForRoom;

    [JsonIgnore] public string Name => Valley.InPlayersLanguage(EnglishName, NameZh);

    /// <summary>What the members have contributed so far, at the same rate every week.</summary>
    [JsonIgnore]
    public int Contribution
    {
        get
        {
            var week = Valley.Rules.Families.MemberWeek;
            return FirstContribution + (int)(Members.Sum(who => week[0] + week[1] * (Valley.Find(who)?.Gives ?? 0)) * Valley.Age / 7f);
        }
    }
}
