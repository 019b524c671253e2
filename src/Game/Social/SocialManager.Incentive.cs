using QX.Vdk.VLocalization;

namespace Shopvane;

/// <summary>A present for the first time that the player signs in at a network.</summary>
public partial class SocialManager
{
    private const string kIncentivizedFBConnectEnabledVRuntime = "IncentivizedFBConnectEnabled", kHasClaimedFBIncentiveReward = "hasClaimedFBIncentiveReward";

    private const float SecondsToRead = 4f;

    public static int GetFBIncentiveCrownAmount => (int)WQProtoDatabase.GetSetting("FBConnectIncentiveCrownAmount");

    private static bool IsOffered => SavedValue.Read(WQVRuntime.Current, kIncentivizedFBConnectEnabledVRuntime, false);

    public static bool IsEligibleForFBIncentive() => IsOffered && InventoryHelper.GetFlag(kHasClaimedFBIncentiveReward) == 0;

    /// <summary>Gives the present, unless the player has had it.</summary>
    public static void GrantFBIncentiveRewards()
    {
        if (!IsEligibleForFBIncentive())
            return;
        InventoryHelper.SetFlag(kHasClaimedFBIncentiveReward, 1);
        Prizes.Give(InventoryHelper.HardCurrency, GetFBIncentiveCrownAmount, "fb_connect");
        ToasterHelper.ShowInfoToaster(VLoc.T2("Dialogs", "FBConnectReward_Text", "amount", GetFBIncentiveCrownAmount) ?? "", SecondsToRead);
    }

    /// <summary>Gives the present in a quiet moment, without a window. If the game ends before that, it comes at the next start.</summary>
    private void GiveIncentive()
    {
        if (IsConnected && IsEligibleForFBIncentive())
            Attention.WhenFree(GrantFBIncentiveRewards);
    }
}
