namespace Shopvane;

/// <summary>Nobody is signed in to a social network yet.</summary>
public sealed partial class GameExpression
{
    private static void RegisterFriends()
    {
        Register("inAlliance", [], _ => false);
        Register("isFacebookAuthenticated", [], _ => false);
        Register("isNotFacebookAuthenticated", [], _ => true);
        Register("isEligibleForFbIncentive", [], _ => false);
        Register("canPromptForPermission", [], _ => false);
    }
}
