namespace Shopvane;

/// <summary>No speed seed is left: friends may bring one, once the player can reach them.</summary>
public class OutOfSpeedSeedDialog : DialogMOTD
{
    private const float OfflineSeconds = 5f;

    [Callable]
    public void OnAskFriendsClicked()
    {
        if (!SocialManager.FastConnectivityCheck())
        {
            ToasterHelper.ShowMDSToaster(OfflineSeconds);
            return;
        }
        ClosePanel();
        if (SocialManager.IsConnected)
            NeighbourHelp.Ask();
        else
            AccountDialog.Open(NeighbourHelp.Ask);
    }
}
