namespace Shopvane;

/// <summary>Our games, by their numbers at the user-data service. Their names are in Dialogs, such as "Game_orchard".</summary>
public enum QXApps
{
    orchard = 201,
    lanterns = 202,
    ferry = 203,
}
