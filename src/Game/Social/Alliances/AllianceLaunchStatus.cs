namespace Shopvane;

public enum AllianceLaunchStatus
{
    HiddenForAppleCert,
    ShowComingSoonMessage,
    FeatureComplete,
}
