namespace Shopvane;

public enum PlayerPurchaseTier
{
    PAYER_TIER_ONE,
    PAYER_TIER_TWO,
    PAYER_TIER_THREE,
    PAYER_TIER_ANY,
}
