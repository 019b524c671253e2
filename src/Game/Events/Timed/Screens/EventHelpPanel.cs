namespace Shopvane;

/// <summary>How events work, and where there is more help.</summary>
public class EventHelpPanel : Component, IWQEventUI
{
    /// <summary>The help for events with parts, and for those with orders.</summary>
    public SceneObject parts, orders;

    public SceneObject moreInfo;

    public void Setup(WQEvent currentEvent)
    {
        var hasOrders = !string.IsNullOrEmpty(currentEvent.data.leaderboardKey);
        parts.Show(!hasOrders);
        orders.Show(hasOrders);
        moreInfo.Show(GameSettingsDialog.HasSupportPage);
    }

    [Callable]
    public static void MoreInfoButtonClicked() => GameSettingsDialog.ShowPlayerSupportPage();
}
