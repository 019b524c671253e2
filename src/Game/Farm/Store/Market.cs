namespace Shopvane;

/// <summary>The farm's build store. It is not open yet.</summary>
public static class Market
{
    /// <summary>Shows a thing that can be built, as soon as no other dialog is open.</summary>
    public static void OpenDialog(string itemId) => DialogManager.Instance?.Add(static () => OpensLater.Tell("BuildStore", "1f528"));
}
