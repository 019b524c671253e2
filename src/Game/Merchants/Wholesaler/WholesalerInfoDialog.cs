/*
 * The flag grantRewards decides both whether Start shows the stamps and whether closing gives
 * them, so it must be set before Start.
 */
namespace Shopvane;

/// <summary>Tells who the wholesaler is. At his first visit he leaves three stamps.</summary>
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
            Prizes.Give("Stamp_Common_01", 1, "Wholesaler", bronzeReward!.Position);
            Prizes.Give("Stamp_Uncommon_01", 1, "Wholesaler", silverReward!.Position);
            Prizes.Give("Stamp_Rare_01", 1, "Wholesaler", goldReward!.Position);
        }
        // Runs with or without rewards, and after the Give calls when there are any.
        OnCloseAction?.Invoke();
    }
}
