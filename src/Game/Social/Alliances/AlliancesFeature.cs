namespace Shopvane;

/// <summary>What alliances add.</summary>
public sealed class AlliancesFeature : Feature
{
    private const int Level = 10;

    public override IEnumerable<HudEntry> HudEntries =>
    [
        new(HudGroup.People, 5, "Alliance", "alliance-token", "Dialogs:Embassy_Title")
        {
            Level = Level, Opens = static () => AllianceManager.OpenManagerOrLockedDialog(), HasNews = HasNews, HasMessage = HasNews,
        },
        new(HudGroup.People, 12, "AllianceChat", "1f4ac", "Dialogs:AllianceChat_Short")
        {
            Level = Level, Opens = AllianceChatPanel.Open, IsThere = static () => AllianceManager.InAlliance,
            Unread = static () => AllianceChatManager.Conversation?.GetNewMessageCount() ?? 0,
        },
        new(HudGroup.Places, 19, "Castle", "alliance-token", "Dialogs:CastleKeep_Title")
        {
            Level = 5, AppearsAt = 19, Dialog = "CastleKeepDialog", Spot = new(130f, 132f), Drawing = "castle-keep",
        },
    ];

    public override void AddManagers(SceneObject managers)
    {
        managers.Add<AllianceChatManager>();
        managers.Add<AllianceKnightsManager>();
        managers.Add<AllianceInviteManager>();
    }

    /// <summary>Whether somebody asks to join, or the player is invited.</summary>
    private static bool HasNews() => AllianceManager.CurrentAlliance?.Requesters.Count > 0 || AllianceInviteManager.GetUnreadInvitesCount() > 0;
}
