namespace Shopvane;

/// <summary>Who the wholesaler is. At his first visit he leaves three stamps.</summary>
public class WholesalerInfoDialog : Component
{
    public SceneObject? stamps, bronzeReward, silverReward, goldReward;

    [Runtime] public Action? OnCloseAction;
    [Runtime] public bool grantRewards;

    public override void Start() => stamps.Show(grantRewards);

    [Callable]
    public void OnDialogClosing()
    {
        if (grantRewards)
        {
            MerchantRewards.Drop("Stamp_Common_01", 1, bronzeReward, 0, 3);
            MerchantRewards.Drop("Stamp_Uncommon_01", 1, silverReward, 1, 3);
            MerchantRewards.Drop("Stamp_Rare_01", 1, goldReward, 2, 3);
        }
        OnCloseAction?.Invoke();
    }
}
