namespace Shopvane;

/// <summary>Our games, by the numbers under which the user-data service knows them. Each has its name in the package Dialogs, as "Game_orchard".</summary>
public enum QXApps
{
    orchard = 201,
    lanterns = 202,
    ferry = 203,
}
