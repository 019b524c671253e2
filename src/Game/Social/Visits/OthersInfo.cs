namespace Shopvane;

/// <summary>How another player is called and looks.</summary>
/// <param name="iconId">One of the game's faces.</param>
public sealed record OthersInfo(string name, int iconId);
