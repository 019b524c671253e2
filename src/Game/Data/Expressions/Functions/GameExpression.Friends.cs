namespace Shopvane;

/// <summary>Nobody is signed in to a social network yet.</summary>
public sealed partial class GameExpression
{
    private static void RegisterFriends()
    {
        Register("inAlliance", [], _ => false);
        Register("isFacebookAuthenticated", [], _ => false);
        Register("isNotFacebookAuthenticated", [], _ => true);
        Register("isEligibleForFbIncentive", [], _ =>
            InventoryHelper.GetFlag("hasClaimedFBIncentiveReward") == 0
            && QXUtil.GetOrDefault(WQVRuntime.Values, "IncentivizedFBConnectEnabled", 0) != 0);
        Register("canPromptForPermission", [], _ => false);
    }
}
