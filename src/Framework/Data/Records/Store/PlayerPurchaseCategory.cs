namespace Shopvane;

public enum PlayerPurchaseCategory
{
    ACTIVE_PAYER,
    MONTHLY_ACTIVE_PAYER,
    LAPSED_MONTHLY_ACTIVE_PAYER,
    NON_ACTIVE_PAYER,
    ANY,
}
