using QXFamily;

namespace Shopvane;

/// <summary>Feeding, stroking and selling a small animal, and opening an egg.</summary>
public sealed partial class ZaziZazuAnimals
{
    private const int GiftFromEgg = 50;
    private const float SecondsToRead = 4f, AboveFind = 0.2f;

    /// <summary>The highest place for the bar in the field: the purse hangs above it.</summary>
    private const float HighestBar = 232f;

    /// <summary>The coins in an egg for a beginner. How many gems it holds is in its record.</summary>
    private const int EggCoins = 40;

    private bool isOpening;

    [Callable]
    public void OnHungerGroupClick()
    {
        if (!IsUntouchable)
            Feed();
    }

    /// <summary>Feeds the animal, and starts the wait for its next meal. What it earns is the player's at once, but only shown when all is eaten.</summary>
    public void Feed()
    {
        var animal = zaziZazuAnimalObject;
        var (coins, exp) = (animal.GrowCoin, animal.GrowExp);
        SwitchState(Contented);
        animal.startTime = WQTime.CurrentUnix();
        animal.AddExp(exp);
        InventoryHelper.Promise(InventoryHelper.SoftCurrency, coins);
        FamilyInfoMgr.Instance.Help(FamilyTask.Feed);
        ShowProgressBar(ZaziZazuProgressType.FEED, () =>
        {
            InventoryHelper.KeepPromise(InventoryHelper.SoftCurrency, coins);
            GiveCoins(coins, "FeedAnimals");
            ZaziZazu.Tell(ZaziZazu.Text("Experience", exp), Owner.Position);
            UpdateAnimalScale();
        });
    }

    /// <summary>Sells the animal: it says goodbye, and then the player is paid.</summary>
    public void Sell() => ShowProgressBar(ZaziZazuProgressType.SALE, () =>
    {
        GiveCoins(zaziZazuAnimalObject.SaleCoin, "SaleAnimals");
        ZaziZazuManager.Instance!.SaleAnimals(this);
    });

    /// <summary>Celebrates the last stroke, which has put the animal into the best of moods.</summary>
    public void Rejoice()
    {
        FamilyInfoMgr.Instance.Help(FamilyTask.Stroke);
        ShowProgressBar(ZaziZazuProgressType.MOOD, () =>
        {
            ZaziZazu.Tell(ZaziZazu.Text("Mood"), Owner.Position);
            ZaziZazu.PlaySound("KQM_UI_mill_ready");
            if (zaziZazuAnimalObject.isMoodFull())
                SwitchState(ZaziZazuAnimalsState.mood);
        });
    }

    /// <summary>Opens an egg, which holds coins, gems, an animal or a present.</summary>
    [Callable]
    public void OnHitGroupClick()
    {
        if (IsUntouchable || isOpening)
            return;
        isOpening = true;
        CameraFade.StartAlphaFade(Color.White, isFadeIn: false, 0.5f, 0f, () =>
        {
            CameraFade.StartAlphaFade(Color.White, isFadeIn: true, 0.5f, 0.2f);
            if (this != null)
                Open();
        });
    }

    /// <param name="done">Runs when the bar is full, or earlier if the player leaves.</param>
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
            // With nothing but an offer, the egg would be empty.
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
