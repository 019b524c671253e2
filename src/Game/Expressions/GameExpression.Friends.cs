namespace Shopvane;

public static partial class GameExpression
{
    private static void RegisterFriends()
    {
        Register("inAlliance", [], _ => AllianceManager.InAlliance);
        Register("GetNumReceivedAllianceInvites", [], _ => AllianceInviteManager.GetUnreadInvitesCount());
        Register("isFacebookAuthenticated", [], _ => SocialManager.IsConnected);
        // A player who is offline can't sign in, but may have an account.
        Register("isNotFacebookAuthenticated", [], _ => SocialManager.FastConnectivityCheck() && !SocialManager.IsConnected);
        Register("isEligibleForFbIncentive", [], _ => SocialManager.IsEligibleForFBIncentive());
        Register("canWelcomeFriends", [], _ => WelcomeWagonMOTDDialog.CanShow);
        Register("canPromptForPermission", [], _ => SocialManager.Instance is { PromptedForPermission: false });
    }
}
