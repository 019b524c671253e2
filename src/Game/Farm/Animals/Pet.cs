namespace Shopvane;

/// <summary>A pet or role that the player can own. Pets are not open yet.</summary>
public class Pet;
