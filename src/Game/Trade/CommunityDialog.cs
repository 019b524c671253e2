namespace Shopvane;

/// <summary>The harbour's market: the valley's stalls, friends' stalls and the player's own.</summary>
public class CommunityDialog : Component
{
    public Checkbox worldTab, friendsTab, sellTab;
    public TradeBuyPanel_New buyPanel;
    public TradeSellPanel sellPanel;

    /// <summary>How many lots are sold, shown at the player's own tab.</summary>
    public SceneObject soldBadge;

    public Label soldCount;

    public void Setup(TradingTab tab)
    {
        OpenTab(tab);
        WQEngineNotifications.RaiseSound("sndStallOpen");
        StartRoutine(SeafarerManager_New.Instance!.KeepAskingForMine(problem =>
        {
            if (this != null && problem is null)
                ShowSold();
        }));
    }

    public void OpenTab(TradingTab tab) => (tab switch { TradingTab.Sell => sellTab, TradingTab.Friends => friendsTab, _ => worldTab }).IsOn = true;

    [Callable]
    public void OnWorld(bool isOn) => ShowBuying(isOn, TradingTab.Global);

    [Callable]
    public void OnFriends(bool isOn) => ShowBuying(isOn, TradingTab.Friends);

    [Callable]
    public void OnMine(bool isOn)
    {
        sellPanel.Owner.Active = isOn;
        if (!isOn)
            return;
        buyPanel.Owner.Active = false;
        sellPanel.Open(SeafarerManager_New.Instance!, ShowSold);
    }

    private void ShowSold()
    {
        var sold = SeafarerManager_New.Instance!.Sold;
        soldBadge.Active = sold > 0;
        soldCount.Text = $"{sold}";
    }

    private void ShowBuying(bool isOn, TradingTab tab)
    {
        if (!isOn)
            return;
        sellPanel.Owner.Active = false;
        buyPanel.Open(tab);
    }
}
