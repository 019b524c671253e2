namespace Shopvane;

/// <summary>The window about one small animal, and what the player can do for it.</summary>
public sealed class ZaziZazuAnimalsInfo : Component
{
    private const float SpeakSeconds = 10f;
    private const int MatePrice = 20;

    public Sprite animalSprite;
    public Label nameLabel, levelLabel, expProgressLabel, coinLabel, expLabel, priceLabel, ProgressLabel, moodLabel, fastGrowLabel, mateLabel;
    public Slider expProgressBar, ProgressBar;

    /// <summary>MoodButton strokes the animal. Once its mood is full, MateButton stands there instead, and finds a mate if the animal has grown up.</summary>
    public Button MoodButton, MateButton;

    public TellOfAnimal tell;

    /// <summary>The stars that tell how far the animal has come in its family.</summary>
    public SceneObject[] starObject = [];

    /// <summary>Shows the mood, with a heart for each stroke.</summary>
    public HeartRow hearts;

    /// <summary>Lies at the animal's feet while the window is open.</summary>
    public SceneObject ringPrefab;

    private ZaziZazuAnimals zaziZazuAnimal = null!;
    private SceneObject? ring;

    private static ZaziZazuManager Model => ZaziZazuManager.Instance!;

    private ZaziZazuAnimalObject Animal => zaziZazuAnimal.zaziZazuAnimalObject;

    /// <summary>What a meal costs now. If the animal has become hungry while the window was open, there is nothing left to pay for.</summary>
    private int MealPrice => Animal.Progress < 1f ? Animal.fastGrowCost : 0;

    public void Setup(ZaziZazuAnimals animals)
    {
        zaziZazuAnimal = animals;
        var (animal, kind) = (Animal, animals.Kind);
        kind.ShowOn(animalSprite);
        nameLabel.Text = kind.Title;
        levelLabel.Text = ZaziZazu.Text("Age", animal.level);
        priceLabel.Text = LocaleFormatter.formatNumber(animal.SaleCoin);
        coinLabel.Text = "+" + LocaleFormatter.formatNumber(animal.GrowCoin);
        expLabel.Text = $"+{animal.GrowExp}";
        expProgressBar.Value = animal.expProgress;
        expProgressLabel.Text = animal.expString;
        for (var i = 0; i < starObject.Length; i++)
            starObject[i].Active = kind.Step >= i;
        ShowMood();
        tell.Setup(kind);
        ring = Instantiate(ringPrefab, animals.Owner);
        StartRoutine(PlaySound());
        Update();
    }

    public override void OnDestroy()
    {
        if (ring != null)
            Destroy(ring);
    }

    public override void Update()
    {
        if (zaziZazuAnimal == null)
            return;
        fastGrowLabel.Text = $"{MealPrice}";
        ProgressBar.Value = MathF.Min(Animal.Progress, 1f);
        ProgressLabel.Text = LocaleFormatter.formatDuration(Math.Max(0, (int)WQTime.SecondsUntil(Animal.startTime + Animal.GetWaitTime())), reqHours: true);
    }

    [Callable]
    public void OnCloseClick() => WQUIManager.CloseDialog(Owner);

    /// <summary>Feeds the animal for gems, without waiting for its hunger.</summary>
    [Callable]
    public void OnFastGrowButtonClick() => FeedNow(zaziZazuAnimal, Animal.fastGrowCost);

    [Callable]
    public void OnSaleButtonClick() =>
        Question.Ask(ZaziZazu.Text("SellTitle"), ZaziZazu.Text("Sell", LocaleFormatter.formatNumber(Animal.SaleCoin)), () =>
        {
            OnCloseClick();
            zaziZazuAnimal.Sell();
        }, isLoss: true);

    [Callable]
    public void OnMoodButtonClick()
    {
        if (Model.ZaziZazuMoodNum > 0)
            Stroke();
        else
            ZaziZazu.Ask(ZaziZazu.Text("NoHearts", ZaziZazuManager.MoodPrice), () => ZaziZazu.Pay(ZaziZazuManager.MoodPrice, () =>
            {
                Model.ZaziZazuMoodNum++;
                Stroke();
            }));
    }

    /// <summary>Finds the animal a mate. Whatever is missing for a child can be bought.</summary>
    [Callable]
    public void OnMood2ButtonClick()
    {
        if (Model.GetCanMateAnimalByCategory(Animal) is not { } mate)
            OfferMate();
        else if (mate.isLittleAnimal)
            ZaziZazu.Ask(
                ZaziZazu.Text("MateGrowUp", mate.fastGrowCost),
                () => FeedNow(ZaziZazu.Instance!.GetZaziZazuAnimalsByObj(mate)!, mate.fastGrowCost));
        else if (Model.IsFull)
            ZaziZazu.OfferPlace();
        else if (mate.isMoodFull())
            AnimalFastMate(mate, 0);
        else
            ZaziZazu.Ask(ZaziZazu.Text("CheerMate", MatePrice), () => AnimalFastMate(mate, MatePrice));
    }

    /// <summary>Lets the two animals meet in the middle of the field.</summary>
    public void AnimalFastMate(ZaziZazuAnimalObject obj, int price)
    {
        var (farm, animal) = (ZaziZazu.Instance!, zaziZazuAnimal);
        // Nobody pays for a pair that has no young.
        if (Model.GetZaziZazuAnimalsChildId(Animal.category.id, obj.category.id) is not (>= 0 and var child)
            || farm.GetZaziZazuAnimalsByObj(obj) is not { } mate)
            return;
        ZaziZazu.Pay(price, () =>
        {
            OnCloseClick();
            animal.Owner.LocalPosition = new Vector3(-50f, 0f, 0f);
            mate.Owner.LocalPosition = new Vector3(50f, 0f, 0f);
            farm.Breed(animal, mate, child);
        });
    }

    /// <summary>Feeds an animal before its time. If it has become hungry since the price was shown, there is nothing left to pay for.</summary>
    private void FeedNow(ZaziZazuAnimals animal, int price) => ZaziZazu.Pay(animal.zaziZazuAnimalObject.Progress < 1f ? price : 0, () =>
    {
        OnCloseClick();
        animal.Feed();
    }, "FastGrowAnimals");

    private void OfferMate()
    {
        if (Model.GetBuyableAnimalByCategory(zaziZazuAnimal.Kind) is not { } kind)
        {
            ToasterHelper.ShowInfoToaster(ZaziZazu.Text("NoMate"));
            return;
        }
        var question = kind.buyPrice.key == InventoryHelper.HardCurrency ? "BuyMateGems" : "BuyMate";
        ZaziZazu.Ask(ZaziZazu.Text(question, LocaleFormatter.formatNumber(kind.buyPrice.amount)), () => ZaziZazu.Buy(kind, OnCloseClick));
    }

    private void Stroke()
    {
        Model.ZaziZazuMoodNum--;
        var isHappy = zaziZazuAnimal.AddMoodNum();
        ShowMood();
        WQGameManager.RequestSaveUserBlob();
        if (!isHappy)
        {
            ZaziZazu.PlaySound("kiss");
            return;
        }
        OnCloseClick();
        zaziZazuAnimal.Rejoice();
    }

    private void ShowMood()
    {
        moodLabel.Text = $"{Animal.moodNum}/{Animal.category.moodNeed}";
        hearts.Show(Animal.moodNum, Animal.category.moodNeed);
        MateButton.Owner.Active = Animal.isMoodFull();
        MoodButton.Owner.Active = !Animal.isMoodFull();
        MateButton.IsUsable = !Animal.isLittleAnimal;
        mateLabel.Key = Animal.isLittleAnimal ? "Dialogs:LittleFarm_TooYoung" : "Dialogs:LittleFarm_FindMate";
    }

    private IEnumerator PlaySound()
    {
        while (true)
        {
            yield return Wait.Seconds(SpeakSeconds);
            zaziZazuAnimal.Kind.Speak();
        }
    }
}
