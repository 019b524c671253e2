namespace Shopvane;

/// <summary>What the guide needs of the cash shop.</summary>
public interface IGuidedShop
{
    /// <summary>The tab with the other ways to pay.</summary>
    SceneObject? PaymentTab { get; }

    /// <summary>The card of an item, if the shop has it.</summary>
    SceneObject? FindCell(int itemId);

    /// <summary>Brings a card into view.</summary>
    /// <returns>False if it is in view already.</returns>
    bool ScrollTo(SceneObject cell);

    /// <summary>Shows the page with the currencies.</summary>
    /// <returns>False if it is shown already.</returns>
    bool ShowCurrencies();

    /// <summary>Keeps the shopkeeper from passing the time while the player watches the guide.</summary>
    void ResetIdleTime();
}
