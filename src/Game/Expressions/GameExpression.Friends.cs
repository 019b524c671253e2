namespace Shopvane;

public static partial class GameExpression
{
    private static void RegisterFriends()
    {
        Register("inAlliance", [], _ => AllianceManager.InAlliance);
        Register("GetNumReceivedAllianceInvites", [], _ => (double)AllianceInviteManager.ReceivedInvites.Count);
        Register("isFacebookAuthenticated", [], _ => SocialManager.IsConnected);
        Register("isNotFacebookAuthenticated", [], _ => !SocialManager.IsConnected);
        Register("isEligibleForFbIncentive", [], _ => SocialManager.IsEligibleForFBIncentive());
        Register("canWelcomeFriends", [], _ => WelcomeWagonMOTDDialog.CanShow);
        Register("canPromptForPermission", [], _ => SocialManager.Instance is { PromptedForPermission: false });
    }
}
