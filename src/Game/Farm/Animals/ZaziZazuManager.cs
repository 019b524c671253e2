namespace Shopvane;

/// <summary>The farm of small animals. They have not moved in yet.</summary>
public static class ZaziZazuManager
{
    public static void OpenZaziZazuDialog() => OpensLater.Tell("SmallAnimals", "animal-farm");
}
