namespace Shopvane;

/// <summary>A present for the first time that the player signs in at a network.</summary>
public partial class SocialManager
{
    private const string kIncentivizedFBConnectEnabledVRuntime = "IncentivizedFBConnectEnabled", kHasClaimedFBIncentiveReward = "hasClaimedFBIncentiveReward";

    public static int GetFBIncentiveCrownAmount => (int)WQProtoDatabase.GetSetting("FBConnectIncentiveCrownAmount");

    private static bool IsOffered => SavedValue.Read(WQVRuntime.Current, kIncentivizedFBConnectEnabledVRuntime, false);

    public static bool IsEligibleForFBIncentive() => IsOffered && InventoryHelper.GetFlag(kHasClaimedFBIncentiveReward) == 0;

    /// <summary>Once, and whoever comes again hears that.</summary>
    public static void GrantFBIncentiveRewards(Vector3 from)
    {
        if (!IsEligibleForFBIncentive())
        {
            ShowFBIncentiveClaimedDialog();
            return;
        }
        InventoryHelper.SetFlag(kHasClaimedFBIncentiveReward, 1);
        Prizes.Give(InventoryHelper.HardCurrency, GetFBIncentiveCrownAmount, "fb_connect", from);
    }

    /// <summary>In a quiet moment. A game that ends before that brings it at its next start.</summary>
    private void ShowFBIncentiveRewardDialog()
    {
        if (IsConnected && IsEligibleForFBIncentive())
            Attention.WhenFree(static () => WQUIManager.Instance?.OpenCustomDialog<FBConnectRewardDialog>());
    }

    private static void ShowFBIncentiveClaimedDialog()
    {
        if (IsOffered)
            WQGenericDialog.OpenLocalized("FBConnectAlreadyClaimed_Title", "FBConnectAlreadyClaimed_Body", "OK", null);
    }
}
