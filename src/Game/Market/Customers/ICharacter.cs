namespace Shopvane;

/// <summary>Somebody who walks in the market. The class name tells the kind of walker.</summary>
public interface ICharacter
{
    int gender { get; set; }
}
