namespace Shopvane;

/// <summary>A chest of the daily work: closed, waiting to be opened, or open.</summary>
public class EverydayWorkRweardUIItem : Component
{
    private const float PauseSeconds = 0.3f;

    public Label pointText, rewardCountLbl;

    /// <summary>What is inside.</summary>
    public Sprite itemSp;

    public SceneObject closed, opened, AlreadyGetTip;

    /// <summary>Behind the chest while it can be opened.</summary>
    public SceneObject ReceiveEnabled;

    public Animation ReceiveAniEnabledAni;

    /// <summary>On the first chest that can be opened.</summary>
    public SceneObject tipObj;

    private EverydayWorkReward showReward;

    private int Amount => DailyCoins.Grown(showReward.rewardItem, showReward.rewardCount);

    public void Init(EverydayWorkReward reward, bool isNext)
    {
        showReward = reward;
        var (isOpen, isReady) = (EverydayWorkManager.Instance!.isWorkRewardGet(reward.id), EverydayWorkManager.Instance.isCanRewardGet(reward));
        pointText.Text = reward.needPoint.ToString();
        rewardCountLbl.Text = "×" + LocaleFormatter.formatNumber(Amount);
        itemSp.SetSpriteToFit(ItemManager.Instance?.GetItem(reward.rewardItem)?.icon);
        opened.Active = AlreadyGetTip.Active = isOpen;
        closed.Active = !isOpen;
        itemSp.Owner.Parent!.Active = !isOpen;
        ReceiveEnabled.Active = isReady;
        tipObj.Active = isNext;
        if (isReady)
            ReceiveAniEnabledAni.Play();
        else
            ReceiveAniEnabledAni.Stop();
    }

    [Callable]
    public void OnClickedGetReward()
    {
        if (!EverydayWorkManager.Instance!.SetWrokRewardGet(showReward))
            return;
        GameCenter.SendPageTypeLog(2, "4", "领取按钮_" + showReward.id, "");
        WQEngineNotifications.RaiseSound("sndCollectTreasure");
        var place = closed.Position;
        var pickup = WQUIManager.Instance!.CreateMyDoober(showReward.rewardItem, Amount, place, 0f, false, 1, 0);
        pickup.Position = place;
        pickup.Get<MyDoober>()!.pauseTime = PauseSeconds;
    }
}
