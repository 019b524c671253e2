namespace Shopvane;

/// <summary>One step of a customer's visit. It ends by switching the customer to the next step, or by sending the customer home.</summary>
public interface IBuyerState
{
    BuyState state { get; }

    void Enter(ICharacter buyer);

    /// <summary>Called in each physics step.</summary>
    void Process(ICharacter buyer);

    void Exit(ICharacter buyer);
}
