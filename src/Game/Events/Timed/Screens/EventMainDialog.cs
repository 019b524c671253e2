namespace Shopvane;

/// <summary>The window of a timed event. Its pages are those that the event names.</summary>
public class EventMainDialog : Component, IWQEventUI
{
    public EventTab[] Tabs = [];
    public Label title;
    public EventTime time;

    private ProtoEventGemTab[] _protoTabs = [];
    private GameSettingsTab? _lastSeenTab;
    private WQEvent? _currentEvent;

    public void Setup(WQEvent currentEvent)
    {
        _currentEvent = currentEvent;
        _protoTabs = currentEvent.Tabs;
        title.Text = currentEvent.Title;
        time.Setup(currentEvent);
        foreach (var (i, tab) in Tabs.Index())
        {
            tab.Owner.Active = i < _protoTabs.Length;
            if (i >= _protoTabs.Length)
                continue;
            tab.Setup(_protoTabs[i]);
            tab.Selected -= OnEventTabSelected;
            tab.Selected += OnEventTabSelected;
        }
        OpenTab(_lastSeenTab.Alive() ?? Tabs[0]);
    }

    /// <summary>For buttons that lead from one page to another.</summary>
    public static void OpenTab(GameSettingsTab tab) => tab.Select();

    private void OnEventTabSelected(GameSettingsTab tab)
    {
        _lastSeenTab = tab;
        if (!tab.isSetup)
        {
            tab.contentTemplate = _protoTabs[Array.IndexOf(Tabs, tab)].RuntimePrefab;
            tab.SetupContent();
        }
        tab.target.Alive()?.Get<IWQEventUI>()?.Setup(_currentEvent!);
        WQTooltip.DismissAllTooltips();
    }
}
