namespace Shopvane;

/// <summary>What the guide needs of the cash shop.</summary>
public interface IGuidedShop
{
    /// <summary>Where the other ways to pay are.</summary>
    SceneObject? PaymentTab { get; }

    /// <summary>The card of an item, if the shop has it.</summary>
    SceneObject? FindCell(int itemId);

    /// <summary>Brings a card into view.</summary>
    /// <returns>False when it is there already.</returns>
    bool ScrollTo(SceneObject cell);

    /// <summary>Goes to the currencies.</summary>
    /// <returns>False when they are shown already.</returns>
    bool ShowCurrencies();

    /// <summary>Whoever looks on has not fallen asleep.</summary>
    void ResetIdleTime();
}
