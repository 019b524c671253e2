namespace Shopvane;

/// <summary>The player's helpers: three main characters with several faces each, and their companions.</summary>
public enum JueseEnum
{
    KVH1,
    toboDa1,
    toboDa3,
    toboEr3,
    QUELT,
    RIVVIN,
    PODDA,
    SKERRO,
    KVH2,
    toboDa2,
    KVH3,
    toboEr2,
    HARNVOLD,
    toboEr1,
}
