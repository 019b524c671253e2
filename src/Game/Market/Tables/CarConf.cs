namespace Shopvane;

/// <summary>A car at one of its levels.</summary>
public class CarConf
{
    public int id;
    public string? image;

    /// <summary>The pictures of the car in other colours, for neighbours.</summary>
    [Column(IsOptional = true)] public string[]? dyed;

    public int level;
    public Currency.Item upgradeCurrency;
    public Currency.Item earn;
    public int maxParkTime;
    [Column(IsOptional = true)] public Currency.Item? upgradeTicket;

    public string name => GameText.Of($"CarName_{id}");

    /// <summary>Whether the car is only sold for tickets.</summary>
    public bool IsForTicketsOnly => id > 10;
}
