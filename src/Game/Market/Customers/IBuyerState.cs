namespace Shopvane;

/// <summary>One leg of a visit. A state ends by putting its successor into the customer and entering it, or by sending the customer home.</summary>
public interface IBuyerState
{
    BuyState state { get; }

    void Enter(ICharacter buyer);

    /// <summary>One physics step.</summary>
    void Process(ICharacter buyer);

    void Exit(ICharacter buyer);
}
