using QXFamily;

namespace Shopvane;

/// <summary>What it gets, and what it gives for that.</summary>
public sealed partial class ZaziZazuAnimals
{
    private const int GiftFromEgg = 50;
    private const float SecondsToRead = 4f, AboveFind = 0.2f;

    /// <summary>In the field: above it hangs the purse.</summary>
    private const float HighestBar = 232f;

    /// <summary>For a beginner. The gems of an egg stand in its record.</summary>
    private const int EggCoins = 40;

    private bool isOpening;

    [Callable]
    public void OnHungerGroupClick()
    {
        if (!IsUntouchable)
            Feed();
    }

    /// <summary>The next meal is due when it has grown again. What this one brings is the player's already, and is seen when all is eaten.</summary>
    public void Feed()
    {
        var animal = zaziZazuAnimalObject;
        var (coins, exp) = (animal.MealCoins, animal.GrowExp);
        SwitchState(Contented);
        animal.startTime = WQTime.CurrentUnix();
        animal.AddExp(exp);
        InventoryHelper.Promise(InventoryHelper.SoftCurrency, coins);
        ShowProgressBar(ZaziZazuProgressType.FEED, () =>
        {
            InventoryHelper.KeepPromise(InventoryHelper.SoftCurrency, coins);
            GiveCoins(coins, "FeedAnimals");
            ZaziZazu.Tell(ZaziZazu.Text("Experience", exp), Owner.Position);
            UpdateAnimalScale();
            FamilyInfoMgr.Instance.Help(FamilyTask.Feed);
        });
    }

    /// <summary>It says goodbye, and pays.</summary>
    public void Sell() => ShowProgressBar(ZaziZazuProgressType.SALE, () =>
    {
        GiveCoins(zaziZazuAnimalObject.SaleCoin, "SaleAnimals");
        ZaziZazuManager.Instance!.SaleAnimals(this);
    });

    /// <summary>The last stroke has put it into the best of moods.</summary>
    public void Rejoice() => ShowProgressBar(ZaziZazuProgressType.MOOD, () =>
    {
        ZaziZazu.Tell(ZaziZazu.Text("Mood"), Owner.Position);
        ZaziZazu.PlaySound("KQM_UI_mill_ready");
        if (zaziZazuAnimalObject.isMoodFull())
            SwitchState(ZaziZazuAnimalsState.mood);
        FamilyInfoMgr.Instance.Help(FamilyTask.Stroke);
    });

    /// <param name="done">Runs when the bar is full.</param>
    private void ShowProgressBar(ZaziZazuProgressType type, Action done)
    {
        var bar = Instantiate(zaziZazuProgressObj, Owner);
        bar.LocalPosition = new Vector3(0f, MathF.Min(Top + 28f, HighestBar - Owner.LocalPosition.Y), -25f);
        progress = bar.Get<ZaziZazuProgress>()!;
        progress.Setup(type, () =>
        {
            done();
            WQGameManager.RequestSaveUserBlob();
        });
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

    private void Find(string item)
    {
        var amount = item == InventoryHelper.SoftCurrency ? DailyCoins.PayWell(item, EggCoins) : zaziZazuAnimalObject.GrowCoin;
        WalkPet.DooberReward(item, amount, Owner.Position, inMarketHud: true);
        ZaziZazu.Tell(ZaziZazu.Text("Egg_" + item, LocaleFormatter.formatNumber(amount)), Owner.Position + new Vector3(0f, AboveFind, 0f), SecondsToRead);
    }

    private void Hatch(int kind)
    {
        parent.newAnimal = parent.BuyAnimals(kind, Owner.LocalPosition);
        parent.ShowSuccessDialog();
    }
}
