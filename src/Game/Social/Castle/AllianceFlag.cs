using QX.Vdk;

namespace Shopvane;

/// <summary>Flies the banner of whoever's farm this is: the player's alliance, or that of the friend who is visited.</summary>
public sealed class AllianceFlag : Component
{
    /// <summary>Not there without an alliance.</summary>
    public Prop banner;

    /// <summary>Stands in its place then.</summary>
    public SceneObject? otherwise;

    private string drawn = "?";

    /// <summary>Whose banner it is; null for nobody's.</summary>
    [Runtime] public AllianceInfo? Alliance { get; private set; }

    public override void Start()
    {
        WQGameManager.VisitModeChanged += Ask;
        Ask(WQGameManager.VisitMode);
    }

    public override void OnDestroy() => WQGameManager.VisitModeChanged -= Ask;

    /// <summary>The player may join, leave, or choose another banner at any time.</summary>
    public override void Update()
    {
        if (!WQGameManager.VisitMode)
            Alliance = AllianceManager.CurrentAlliance;
        var icon = Alliance?.BannerIcon ?? "";
        if (icon == drawn)
            return;
        drawn = icon;
        banner.Owner.Active = icon.Length > 0;
        otherwise.Show(icon.Length == 0);
        if (icon.Length > 0)
            banner.Sprite = AllianceBanner.SpriteOf(icon);
    }

    private void Ask(bool isVisit)
    {
        Alliance = null;
        if (!isVisit || NeighborVisitManager.curFriendInfo is not { } friend)
            return;
        GuildsV2.Player.GetGuildId(friend.id, args =>
        {
            if (args.ResponseContainer?.SingleItem?.GuildId is { Length: > 0 } id && IsStillThere())
                AllianceInfo.GetInfoFromServer(id, (_, found) =>
                {
                    if (IsStillThere())
                        Alliance = found;
                });
        });

        bool IsStillThere() => this != null && WQGameManager.VisitMode && NeighborVisitManager.curFriendInfo == friend;
    }
}
