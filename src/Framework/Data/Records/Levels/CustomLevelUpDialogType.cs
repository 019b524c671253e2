namespace Shopvane;

public enum CustomLevelUpDialogType
{
    UnlockedItems,
    UnlockedFeatures,
    CustomShowIcons,
}
