namespace Shopvane;

/// <summary>The window of alliances: the player can look around, join or found one, and manage it.</summary>
public sealed class AllianceV2ManagerDialog : Component
{
    private const double SecondsBetweenFullMemberRefreshes = 60.0;
    private const int MostCounted = 99;

    public Label Title;
    public SceneObject Tabs;

    /// <summary>All tabs but the first. They take its place when the player has no alliance.</summary>
    public SceneObject OtherTabs;

    public Checkbox TabMyAlliance, TabBrowse, TabTopAlliances, TabRequests;
    public SceneObject RequestsBadge;
    public Label RequestsBadgeLabel;

    public SceneObject Spinner;

    /// <summary>What the player reads when the service can't be reached.</summary>
    public SceneObject Failure;

    public AllianceV2BrowsePanel BrowsePanel;
    public AllianceV2InfoPanel InfoPanel;
    public AllianceV2RequestsPanel RequestsPanel;
    public AllianceV2SearchPanel SearchPanel;
    public AllianceV2EditPanel EditPanel;

    /// <summary>How far the other tabs move for that.</summary>
    public float TabStep;

    private static AllianceV2ManagerDialog? current;

    private AllianceV2BasePanel? activePanel;
    private AllianceInfo? initialAlliance;
    private bool isReady, isJoining;
    private double nextMemberRefresh;

    /// <summary>The player's own alliance.</summary>
    public AllianceInfo? Alliance { get; private set; }

    private AllianceV2BasePanel[] Panels => [BrowsePanel, InfoPanel, RequestsPanel, SearchPanel, EditPanel];

    /// <param name="shown">The alliance whose page opens first; null for the player's own, or the list.</param>
    public static void Open(AllianceInfo? shown = null)
    {
        var isOpen = current.Alive() is not null;
        if ((isOpen ? current : WQUIManager.Instance?.OpenCustomDialog<AllianceV2ManagerDialog>()) is not { } dialog)
            return;
        dialog.initialAlliance = shown;
        if (isOpen)
            dialog.Rebuild();
    }

    public override void Awake()
    {
        current = this;
        foreach (var panel in Panels)
        {
            panel.Manager = this;
            panel.Visible = false;
        }
    }

    public override void Start()
    {
        TabMyAlliance.OnChanged = isOn => OnTab(isOn, ShowOwn);
        TabBrowse.OnChanged = isOn => OnTab(isOn, () => BrowsePanel.Show(AllianceV2BrowsePanel.Page.Browse));
        TabTopAlliances.OnChanged = isOn => OnTab(isOn, () => BrowsePanel.Show(AllianceV2BrowsePanel.Page.ByKnights));
        TabRequests.OnChanged = isOn => OnTab(isOn, () => Switch(RequestsPanel));
        AllianceManager.CurrentAllianceChanged += Rebuild;
        AllianceManager.PromotedToLeader += ShowNewRights;
        Wait();
    }

    public override void OnDestroy()
    {
        AllianceManager.CurrentAllianceChanged -= Rebuild;
        AllianceManager.PromotedToLeader -= ShowNewRights;
        if (current == this)
            current = null;
    }

    public override void Update()
    {
        if (!isReady)
            return;
        if (Alliance is not null && Clock.RealTime >= nextMemberRefresh)
        {
            nextMemberRefresh = Clock.RealTime + SecondsBetweenFullMemberRefreshes;
            Alliance.RefreshRequesters(null, force: false);
            Alliance.Refresh(args =>
            {
                if (this != null && !HandleFatalError(args) && activePanel == InfoPanel)
                    InfoPanel.Refresh();
            });
        }
        var waiting = Math.Min(MostCounted, (Alliance?.Requesters.Count ?? 0) + AllianceInviteManager.GetUnreadInvitesCount());
        RequestsBadge.Active = waiting > 0;
        RequestsBadgeLabel.Text = $"{waiting}";
    }

    /// <summary>Asks the service for the player's alliance, again after it could not be reached.</summary>
    [Callable]
    public void Wait()
    {
        isReady = Tabs.Active = Failure.Active = false;
        Spinner.Active = true;
        AllianceManager.Refresh(args =>
        {
            if (this == null || HandleFatalError(args))
                return;
            isReady = Tabs.Active = true;
            Spinner.Active = false;
            Rebuild();
        });
    }

    /// <summary>Whether the service can't be reached. If so, the window says so, and the caller has nothing more to do.</summary>
    public bool HandleFatalError(GuildsV2.CallbackArgs result)
    {
        if (result.Result != GuildsV2.Result.NetworkFail)
            return false;
        // The player may have closed the window meanwhile.
        if (this == null)
            return true;
        isReady = Tabs.Active = Spinner.Active = false;
        activePanel.Alive()?.Visible = false;
        Failure.Active = true;
        return true;
    }

    public void Switch(AllianceV2BasePanel panel)
    {
        activePanel.Alive()?.Visible = false;
        activePanel = panel;
        panel.Visible = true;
        Tabs.Active = !panel.HidesTabs;
        Title.Text = VLoc.T("Dialogs", panel.TitleKey) ?? "";
        panel.Refresh();
    }

    public void ShowInfo(AllianceInfo alliance) => InfoPanel.Show(alliance, activePanel);

    /// <summary>Asks to join an alliance, and tells the player what came of it.</summary>
    /// <param name="done">Told whether it worked.</param>
    public void Join(AllianceInfo alliance, Action<bool>? done = null)
    {
        if (isJoining)
            return;
        if (Alliance is not null)
        {
            WQGenericDialog.OpenLocalized("AllianceJoin_Header", "AllianceJoin_MustLeaveFirst", "AllianceCommon_OK", null);
            return;
        }
        isJoining = true;
        var wait = WQGenericMultifunctionDialog.OpenLocalized("AllianceJoin_Header", "AllianceJoin_JoiningBody")?.SwitchToWaiting();
        GuildsV2.Pending.PostRequestOrInvite(alliance.Id, null, args =>
        {
            // The notice has no buttons, so nothing else would close it.
            wait.Alive()?.Close();
            isJoining = false;
            if (HandleFatalError(args))
                return;
            switch (args.ResponseCodeAsEnum)
            {
                case QX.Vdk.GuildsModelV2.ResultCode.SUCCESS or QX.Vdk.GuildsModelV2.ResultCode.REQUEST_JOIN_OPEN_GUILD_SUCCEEDED:
                    AllianceManager.RaiseBecameMember(alliance.Id);
                    AllianceManager.SendCustomMessageToChat(alliance.Id, new AllianceChatMessage(AllianceChatMessage.kTypePlayerJoined));
                    AllianceManager.Refresh(null);
                    WQEngineNotifications.RaiseSound("sndCoopJoin");
                    AllianceBannerScreen.Open(alliance.BannerIcon, VLoc.T2("Dialogs", "AllianceJoin_Success", "allianceName", alliance.Name));
                    break;
                case QX.Vdk.GuildsModelV2.ResultCode.REQUEST_JOIN_CLOSED_GUILD_SUCCEEDED:
                    AllianceManager.Knocked.Add(alliance.Id);
                    WQGenericDialog.OpenLocalized("AllianceJoin_Header", "AllianceJoin_RequestSent", "AllianceCommon_OK", null);
                    break;
                default:
                    AllianceManager.RaiseAllianceRejectedJoin(alliance.Id);
                    AllianceManager.ShowErrorDialog($"{args.ResponseCodeAsEnum}");
                    break;
            }
            if (this != null)
                done?.Invoke(args.Result == GuildsV2.Result.Success);
        });
    }

    private void OnTab(bool isOn, Action show)
    {
        if (isOn && isReady)
            show();
    }

    private void ShowOwn()
    {
        if (Alliance is not null)
            InfoPanel.Show(Alliance, null);
    }

    private void ShowNewRights() => AllianceManager.Refresh(args =>
    {
        if (this != null && !HandleFatalError(args) && activePanel == InfoPanel)
            InfoPanel.Refresh();
    });

    /// <summary>Shows the tabs and the page that fit the player's alliance, which may have changed.</summary>
    private void Rebuild()
    {
        if (!isReady)
            return;
        Alliance = AllianceManager.CurrentAlliance;
        nextMemberRefresh = 0.0;
        TabMyAlliance.Owner.Active = Alliance is not null;
        OtherTabs.LocalPosition = OtherTabs.LocalPosition with { X = Alliance is null ? -TabStep : 0f };
        var first = Alliance is null ? TabBrowse : TabMyAlliance;
        if (first.IsOn)
            first.OnChanged!(true);
        else
            first.IsOn = true;
        if (initialAlliance is not { } shown)
            return;
        initialAlliance = null;
        ShowInfo(shown);
    }
}
