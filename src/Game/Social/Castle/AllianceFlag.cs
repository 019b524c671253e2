using QX.Vdk;

namespace Shopvane;

/// <summary>Flies the banner of the farm's owner: that of the player's alliance, or of the visited friend's.</summary>
public sealed class AllianceFlag : Component
{
    /// <summary>Hidden without an alliance.</summary>
    public Prop banner;

    /// <summary>Shown in place of the banner when there is no alliance.</summary>
    public SceneObject? otherwise;

    private string drawn = "?";

    /// <summary>The alliance whose banner flies; null for none.</summary>
    [Runtime] public AllianceInfo? Alliance { get; private set; }

    public override void Start()
    {
        WQGameManager.VisitModeChanged += Ask;
        Ask(WQGameManager.VisitMode);
    }

    public override void OnDestroy() => WQGameManager.VisitModeChanged -= Ask;

    /// <summary>Looks at the banner in every frame: the player may join, leave, or choose another one at any time.</summary>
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

        bool IsStillThere() => this != null && WQGameManager.VisitMode && NeighborVisitManager.curFriendInfo?.id == friend.id;
    }
}
