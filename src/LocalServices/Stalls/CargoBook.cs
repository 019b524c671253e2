namespace Shopvane.LocalServices;

/// <summary>The places on the player's boat, whose goods are sold overseas.</summary>
public sealed class CargoBook : TradePlaces
{
    public static CargoBook? Instance { get; private set; }

    protected override StallRules.PlacesRule Rule => Rules.Boat;

    public override void Attached() => Instance = this;
}
