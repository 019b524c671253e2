namespace Shopvane;

/// <summary>The prize of one part. A tap on it tells what it is.</summary>
public class EventRewardCell : Component
{
    private const float Pale = 0.45f;

    public Sprite rewardIcon, card, ribbon;
    public Label rewardLabel, partLabel;

    /// <summary>Shown once the prize is collected.</summary>
    public SceneObject rewardCompleteGroup;

    public WQTooltip toolTipPrefab;

    private ProtoData? _rewardItem;

    public void Setup(ProtoPhase phase, int number, bool isPresent)
    {
        _rewardItem = WQProtoDatabase.GetDataByTypeAndId<ProtoData>(phase.rewardId);
        // A prize for the farm waits in the build store, and only counts as collected once it is set up.
        var isCollected = phase.IsCollected() && (!Prize.IsForFarm(phase.rewardId!) || InventoryHelper.GrantedMarketItems?.IsItemUsed(phase.rewardId!) == true);
        rewardIcon.SetSpriteToFit(Prize.PictureOf(phase.rewardId!, phase.rewardAmount));
        rewardIcon.Alpha = isCollected ? Pale : 1f;
        rewardLabel.Text = isCollected ? VLoc.T("Dialogs", "Event_Collected") ?? "" : Prize.TextOf(phase.rewardId!, phase.rewardAmount);
        partLabel.Text = VLoc.T2("Dialogs", "Phase_Label", "number", number) ?? "";
        card.SpriteName = isPresent ? "card-selected" : "card";
        ribbon.SpriteName = isCollected ? "button-green" : isPresent ? "button-orange" : "button-blue";
        rewardCompleteGroup.Show(isCollected);
    }

    [Callable]
    public void OnIconClicked()
    {
        if (_rewardItem is { } item)
            WQTooltip.AddTooltip(rewardIcon.Owner, toolTipPrefab, $"{item.GetItemTitle()}\n{item.GetItemDescription()}");
    }
}
