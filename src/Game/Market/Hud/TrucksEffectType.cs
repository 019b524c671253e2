namespace Shopvane;

/// <summary>What the big announcement is about: a new praise level, or a goods licence.</summary>
public enum TrucksEffectType
{
    LevelUp = 0,
    ShouQuan = 1,
}
