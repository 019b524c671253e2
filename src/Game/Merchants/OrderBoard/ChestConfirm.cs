namespace Shopvane;

/// <summary>The two prizes that a chest gives. So far only the crates of the order board's bonus contain any.</summary>
public class ChestConfirm : Component, IHardwareBackButtonHandler
{
    public enum ChestType
    {
        sell_chest,
        other_chest,
        pay_chest,
        friend_chest,
    }

    private const int Prizes = 2, Draws = 20;

    public Sprite chestPicture;
    public GiftPackageItem[] rewards = [];

    private List<KeyValuePair<string, int>> prizes = [];
    private SceneObject? chest;
    private bool isTaken;

    /// <summary>Draws one prize by the chances and the others at random, but none twice. Coins grow with the player.</summary>
    public static List<KeyValuePair<string, int>> DrawBonus(ProtoOrderboardBonus? bonus)
    {
        var drawn = new List<KeyValuePair<string, int>>();
        if (OrderboardBonusManager.GetRewardFromChance(bonus) is { } lucky)
            drawn.Add(lucky.BonusReward);
        for (var i = 0; i < Draws && drawn.Count < Prizes && OrderboardBonusManager.GetRewardFromRandom(bonus) is { BonusReward: var any }; i++)
            if (!drawn.Exists(prize => prize.Key == any.Key))
                drawn.Add(any);
        return drawn.ConvertAll(static prize => KeyValuePair.Create(prize.Key, DailyCoins.PayWell(prize.Key, prize.Value)));
    }

    public void setup(SceneObject openedChest, ChestType chestType)
    {
        chest = openedChest;
        WQEngineNotifications.RaiseSound("sndCollectTreasure");
        // The arrow pointed at a chest that this dialog covers now.
        BouncyArrow.RemoveArrow();
        prizes = DrawBonus(chest.Get<OrderboardBonusReward>()?.dialog.Bonus);
        // The crate may have been paid for, so its prizes come even if the game ends now.
        foreach (var (item, amount) in prizes)
            InventoryHelper.Promise(item, amount);
        GiftPackageItem.ShowAll(rewards, prizes.ConvertAll(static prize => new Currency.Item { key = prize.Key, amount = prize.Value }));
        chestPicture.SetSpriteToFit(chest.Get<OrderboardBonusReward>()?.boxopen.Alive()?.Get<Sprite>()?.SpriteName);
    }

    /// <summary>The back key does nothing: a prize that was seen is taken.</summary>
    public void OnHardwareBackButtonPressed(ref BackButtonFlags flags) => flags.BackButtonEnabled = false;

    [Callable]
    public void OnConfirm() => WQUIManager.CloseDialog(Owner);

    [Callable]
    public void OnDialogClosing()
    {
        if (isTaken)
            return;
        isTaken = true;
        for (var i = 0; i < prizes.Count; i++)
        {
            var (item, amount) = prizes[i];
            InventoryHelper.KeepPromise(item, amount);
            Shopvane.Prizes.Give(item, amount, "Chest", rewards[i].icon.Owner.Position);
        }
        if (chest.Alive()?.Get<OrderboardBonusReward>() is not { } crate)
            return;
        crate.Open();
        crate.dialog.OnOpened();
    }
}
