using System.Text.Json.Serialization;

namespace Shopvane.LocalServices;

/// <summary>An alliance of neighbours, as "config/town.json" describes it.</summary>
public sealed record ValleyAlliance
{
    [JsonPropertyName("name")] public string EnglishName { get; init; } = "";

    public string NameZh { get; init; } = "";

    [JsonPropertyName("motto")] public string EnglishMotto { get; init; } = "";

    public string MottoZh { get; init; } = "";

    public string Banner { get; init; } = "";

    /// <summary>Neighbours join when they reach it.</summary>
    public int LevelRequirement { get; init; }

    public string InviteStatus { get; init; } = "";

    public string Language { get; init; } = "";

    /// <summary>Lent before the valley's first day, and on a usual day since.</summary>
    public int KnightsDonated { get; init; }

    public float KnightsADay { get; init; }

    public ulong[] Members { get; init; } = [];

    [JsonIgnore] public string Name => Valley.InPlayersLanguage(EnglishName, NameZh);

    [JsonIgnore] public string Motto => Valley.InPlayersLanguage(EnglishMotto, MottoZh);
}
