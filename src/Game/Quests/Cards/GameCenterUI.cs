namespace Shopvane;

/// <summary>The fair, where the small games are. It makes way for each, and is there again afterwards.</summary>
public class GameCenterUI : Component;
