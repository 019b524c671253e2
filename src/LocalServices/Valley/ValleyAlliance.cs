using System.Text.Json.Serialization;

namespace Shopvane.LocalServices;

/// <summary>An alliance of neighbours, as "config/town.json" describes it.</summary>
public sealed record ValleyAlliance
{
    [JsonPropertyName("name")] public string EnglishName { get; set; } = "";

    public string NameZh { get; set; } = "";

    [JsonPropertyName("motto")] public string EnglishMotto { get; set; } = "";

    public string MottoZh { get; set; } = "";

    public string Banner { get; set; } = "";

    /// <summary>The level at which neighbours join.</summary>
    public int LevelRequirement { get; init; }

    public string InviteStatus { get; set; } = "";

    public string Language { get; set; } = "";

    /// <summary>Helping hands lent before the valley's first day. <see cref="KnightsADay"/> more have been lent on each day since.</summary>
    public int KnightsDonated { get; init; }

    public float KnightsADay { get; init; }

    public ulong[] Members { get; set; } = [];

    [JsonIgnore] public string Name => Valley.InPlayersLanguage(EnglishName, NameZh);

    [JsonIgnore] public string Motto => Valley.InPlayersLanguage(EnglishMotto, MottoZh);
}
