namespace Shopvane;

/// <summary>Another player's name and face.</summary>
/// <param name="iconId">One of the game's faces.</param>
public sealed record OthersInfo(string name, int iconId);
