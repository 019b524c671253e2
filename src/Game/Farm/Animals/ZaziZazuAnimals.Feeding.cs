using QXFamily;

namespace Shopvane;

/// <summary>What it gets, and what it gives for that.</summary>
public sealed partial class ZaziZazuAnimals
{
    private const int GiftFromEgg = 50;

    private bool isOpening;

    [Callable]
    public void OnHungerGroupClick()
    {
        if (!IsUntouchable)
            Feed();
    }

    /// <summary>The next meal is due when it has grown again.</summary>
    public void Feed()
    {
        SwitchState(Contented);
        zaziZazuAnimalObject.startTime = WQTime.CurrentUnix();
        ShowProgressBar(ZaziZazuProgressType.FEED, () =>
        {
            UpdateAnimalScale();
            FamilyInfoMgr.Instance.Help(FamilyTask.Feed);
        });
    }

    /// <summary>It takes a moment, and then pays.</summary>
    public void ShowProgressBar(ZaziZazuProgressType type, Action callback)
    {
        var bar = Instantiate(zaziZazuProgressObj, Owner);
        bar.LocalPosition = new Vector3(0f, Top + 28f, -25f);
        bar.Get<ZaziZazuProgress>()!.Setup(type, () =>
        {
            Pay(type);
            callback();
            WQGameManager.RequestSaveUserBlob();
        });
    }

    private void Pay(ZaziZazuProgressType type)
    {
        var animal = zaziZazuAnimalObject;
        switch (type)
        {
            case ZaziZazuProgressType.SALE:
                GiveCoins(animal.SaleCoin, "SaleAnimals");
                break;
            case ZaziZazuProgressType.MOOD:
                ZaziZazu.Tell(ZaziZazu.Text("Mood"), Owner.Position);
                ZaziZazu.PlaySound("KQM_UI_mill_ready");
                break;
            default:
                GiveCoins(animal.GrowCoin, "FeedAnimals");
                var exp = animal.GrowExp;
                ZaziZazu.Tell(ZaziZazu.Text("Experience", exp), Owner.Position);
                animal.AddExp(exp);
                break;
        }
    }

    private void GiveCoins(int coins, string reason)
    {
        ZaziZazu.Tell(ZaziZazu.Text("Coins", coins), Owner.Position);
        parent.ShowCoin(this, InventoryHelper.SoftCurrency);
        InventoryHelper.AddItem("currency", InventoryHelper.SoftCurrency, coins, reason);
    }

    /// <summary>Nobody knows what is inside: coins, gems, an animal, or a present.</summary>
    [Callable]
    public void OnHitGroupClick()
    {
        if (IsUntouchable || isOpening)
            return;
        isOpening = true;
        CameraFade.StartAlphaFade(Color.White, false, 0.5f, 0f, () =>
        {
            CameraFade.StartAlphaFade(Color.White, true, 0.5f, 0.2f);
            if (this != null)
                Open();
        });
    }

    private void Open()
    {
        var (farm, roll) = (ZaziZazuManager.Instance!, Rng.Range(0, 100));
        if (GameCenter.Instance is { ShowBtUI: not 1 })
            IAPManager_New.OpenGiftDialog(Rng.Range(1, 4), GiftFromEgg);
        else if (roll is >= 30 and < 60)
            Find(InventoryHelper.HardCurrency);
        else if (roll is >= 60 and < 70 && !farm.IsFull)
            Hatch(farm.GetOpenEggAnimal().id);
        else
        {
            // An offer alone would be an empty egg.
            Find(InventoryHelper.SoftCurrency);
            if (roll >= 60 && !GameCenter.isClear)
                IAPManager_New.QueueOpenGiftDialog(GiftType.Chaozhi);
        }
        BouncyArrow.DetachArrow(Owner);
        farm.eggStartTime = WQTime.CurrentUnix();
        farm.SaleAnimals(this);
    }

    private void Find(string item) => WalkPet.DooberReward(item, zaziZazuAnimalObject.GrowCoin, Owner.Position, inMarketHud: true);

    private void Hatch(int kind)
    {
        parent.newAnimal = parent.BuyAnimals(kind, Owner.LocalPosition);
        parent.ShowSuccessDialog();
    }
}
