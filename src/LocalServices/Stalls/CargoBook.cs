namespace Shopvane.LocalServices;

/// <summary>What the player's boat takes over the sea.</summary>
public sealed class CargoBook : TradePlaces
{
    public static CargoBook? Instance { get; private set; }

    protected override StallRules.PlacesRule Rule => Rules.Boat;

    public override void Attached() => Instance = this;
}
