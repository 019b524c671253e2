namespace Shopvane;

public enum InventoryTransactionType
{
    ADD,
    DEDUCT,
}
