namespace Shopvane;

public static partial class GameExpression
{
    private static void RegisterFriends()
    {
        Register("inAlliance", [], _ => AllianceManager.InAlliance);
        Register("isFacebookAuthenticated", [], _ => SocialManager.IsConnected);
        Register("isNotFacebookAuthenticated", [], _ => !SocialManager.IsConnected);
        Register("isEligibleForFbIncentive", [], _ =>
            InventoryHelper.GetFlag("hasClaimedFBIncentiveReward") == 0
            && SavedValue.Read(WQVRuntime.Values, "IncentivizedFBConnectEnabled", 0) != 0);
        Register("canWelcomeFriends", [], _ => WelcomeWagonMOTDDialog.CanShow);
        Register("canPromptForPermission", [], _ => SocialManager.Instance is { PromptedForPermission: false });
    }
}
