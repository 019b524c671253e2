namespace Shopvane;

/// <summary>A chest of the daily work: closed, waiting to be opened, or open.</summary>
public class EverydayWorkRweardUIItem : Component
{
    private const float PauseSeconds = 0.3f;

    public Label pointText, rewardCountLbl;

    /// <summary>The picture of the reward inside.</summary>
    public Sprite itemSp;

    public SceneObject closed, opened, AlreadyGetTip;

    /// <summary>Shown behind the chest while it can be opened.</summary>
    public SceneObject ReceiveEnabled;

    public Animation ReceiveAniEnabledAni;

    /// <summary>Shown on the first chest that can be opened.</summary>
    public SceneObject tipObj;

    private EverydayWorkReward showReward;

    public void Init(EverydayWorkReward reward, bool isNext)
    {
        showReward = reward;
        var (isOpen, isReady) = (EverydayWorkManager.Instance!.isWorkRewardGet(reward.id), EverydayWorkManager.Instance.isCanRewardGet(reward));
        pointText.Text = $"{reward.needPoint}";
        rewardCountLbl.Text = "×" + LocaleFormatter.formatNumber(reward.Amount);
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
        Collect(showReward, closed);
    }

    /// <param name="chest">Where the reward comes out.</param>
    public static void Collect(EverydayWorkReward reward, SceneObject chest)
    {
        if (!EverydayWorkManager.Instance!.SetWrokRewardGet(reward))
            return;
        GameCenter.SendPageTypeLog(2, "4", "领取按钮_" + reward.id, "");
        WQEngineNotifications.RaiseSound("sndCollectTreasure");
        WQUIManager.Instance!.CreateMyDoober(reward.rewardItem, reward.Amount, chest.Position, 0f, grantImmediate: false, 1, 0)
            .Get<MyDoober>()!.pauseTime = PauseSeconds;
    }
}
