namespace Shopvane;

/// <summary>Gift packages, and how many materials the shop has sold in this period. No package is on sale yet.</summary>
public static class IAPManager_New
{
    private const string BoughtMaterials = "BuyedMaterial:";

    /// <summary>Hears the new count.</summary>
    public static Action<int>? MaterialCountChangedCall { get; set; }

    public static int GetMaterialBuyedCount() => Prefs.GetInt(BoughtMaterials);

    public static void SetMaterialBuyedCount(int count)
    {
        Prefs.SetInt(BoughtMaterials, count);
        MaterialCountChangedCall?.Invoke(count);
    }

    /// <param name="id">Which package.</param>
    /// <param name="openPos">From where it was opened, for the statistics.</param>
    public static WQDialog? OpenGiftDialog(int id, int openPos) => OpensLater.Tell("GiftPack", "gift-pack-2");
}
