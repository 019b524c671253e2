using System.Globalization;

namespace Shopvane;

/// <summary>What is seen and heard on the little farm, and what it earned while nobody was there.</summary>
public sealed partial class ZaziZazu
{
    private const string LeftAt = "ZaziZazuOfflineTime";
    private const int MostSeconds = 3600, ShowerCoins = 5;
    private const float SoundVolume = 0.6f;

    private static readonly Vector3 CoinSize = new(34f, 34f, 1f);
    private static readonly Vector3 Aside = new(90f, 20f, 0f);
    private static readonly Color TextColor = Color.Parse("#6B3D1E");

    /// <summary>Whether the animals' earnings since the last visit are still to be paid. A player who leaves before gets them the next time.</summary>
    private bool isRewardDue;

    public static void PlaySound(string soundName, string path = "Sounds/ZaziZazuSound/") =>
        Sound.PlayOnce(Assets.Load<SoundClip>(path + soundName), SoundVolume);

    /// <summary>Lets a short text rise over an animal.</summary>
    public static void Tell(string text, Vector3 place, float seconds = 1.5f) =>
        WQFlyOffTextManager.Instance?.SpawnText(text, place, seconds, TextColor, inMarketHud: true);

    /// <summary>Lets coins leap from an animal to their counter. This is only for show: the caller has already paid them out.</summary>
    public void ShowCoin(ZaziZazuAnimals animal, string item)
    {
        PlaySound("wscg");
        for (var i = 0; i < ShowerCoins; i++)
        {
            var made = WQUIManager.Instance!.CreateDooberForResource(item, 1, animal.Owner.Position, 80f, index: i, inMarketHud: true);
            made.Position = animal.Owner.Position + new Vector3(0f, 0.3f, 0f);
            var coin = made.Get<WQDoober>()!;
            coin.PauseTime = 0.1f + 0.2f * i;
            coin.DisperseOnMap = false;
            coin.addInventory = false;
            coin.FlyText = false;
            coin.customSize = CoinSize;
        }
        StartRoutine(PlayCoinSound());
    }

    /// <summary>Shows hearts over two animals that have found each other.</summary>
    public void ShowMoodEffect(Vector3 localPosition)
    {
        var effect = Instantiate(moodEffectPrefab, Owner);
        effect.LocalPosition = localPosition with { Z = -30f };
        Destroy(effect, 2f);
        PlaySound("Breed");
    }

    /// <summary>Gives two animals a child. It exists at once, but is only seen when the white flash is over.</summary>
    public void Breed(ZaziZazuAnimals animal1, ZaziZazuAnimals animal2, int child)
    {
        Conceive(animal1, animal2, child);
        Invoke(nameof(ShowSuccessDialog), SuccessDelay);
        CameraFade.StartAlphaFade(Color.White, isFadeIn: false, 1f, WhiteDelay, static () => CameraFade.StartAlphaFade(Color.White, isFadeIn: true, 1f, 0.5f));
    }

    /// <summary>Shows the newborn animal, and the window about it.</summary>
    [Callable]
    public void ShowSuccessDialog()
    {
        animalsMoodGroup.Disabled = false;
        if (newAnimal.Alive() is not { } animal)
            return;
        animal.Owner.Active = true;
        WQUIManager.Instance?.OpenCustomDialog<ZaziZazuMoodSuccess>()?.Setup(animal, cancelBuy: true);
    }

    /// <summary>Pays what the animals earned while the player was away, for an hour at most. Only for players who own the robot.</summary>
    public IEnumerator GetOfflineReward()
    {
        yield return Wait.Seconds(1f);
        isRewardDue = false;
        if (WQTime.FromFacebookTime(Prefs.GetString(LeftAt)) is not (> 0 and var left))
            yield break;
        var elapsed = (int)Math.Clamp(WQTime.CurrentUnix() - left, 0, MostSeconds);
        RememberTime();
        var coins = 0;
        foreach (var animal in Model.zaziZazuAnimals.Values.Where(static animal => !animal.category.IsEgg))
        {
            var minutes = Math.Max(0, elapsed - animal.category.growTime) / 60;
            coins += minutes * animal.GrowCoin;
            animal.AddExp(minutes * animal.GrowExp);
        }
        if (coins == 0)
            yield break;
        Tell(Text("WhileAway"), Owner.Position + new Vector3(0f, 0.2f, 0f), 4f);
        WalkPet.DooberReward("coin", coins, Owner.Position, 2f, inMarketHud: true);
    }

    /// <summary>Gives two animals a child during a lesson. It appears in the middle of the field, and costs nothing.</summary>
    public void BreedInLesson(ZaziZazuAnimals animal1, ZaziZazuAnimals animal2)
    {
        if (Model.GetZaziZazuAnimalsChildId(animal1.Kind.id, animal2.Kind.id) is not (>= 0 and var child))
            return;
        ZaziZazuForceUseToolAction.OnMet();
        Conceive(animal1, animal2, child);
        newAnimal!.Owner.LocalPosition = Vector3.Zero;
        StartRoutine(ShowNewAnim(2f));
    }

    private void Conceive(ZaziZazuAnimals animal1, ZaziZazuAnimals animal2, int child)
    {
        animalsMoodGroup.Disabled = true;
        var place = animal1.Owner.LocalPosition;
        ShowMoodEffect(place);
        newAnimal = BuyAnimals(child, place);
        newAnimal.Owner.Active = false;
        foreach (var parent in (ReadOnlySpan<ZaziZazuAnimals>)[animal1, animal2])
        {
            parent.zaziZazuAnimalObject.moodNum = 0;
            parent.SwitchState(ZaziZazuAnimalsState.idle);
        }
        // The child stands between them.
        animal1.Owner.LocalPosition = Inside(place - Aside);
        animal2.Owner.LocalPosition = Inside(place + Aside);
        WQEngineNotifications.RaiseDeed(DeedKind.SmallAnimalsBred);
        WQGameManager.RequestSaveUserBlob();
    }

    private static Vector3 Inside(Vector3 place) => IsInScreen(place) ? place : place with { X = place.X * 0.6f };

    private IEnumerator ShowNewAnim(float time)
    {
        yield return Wait.Seconds(time);
        newAnimal!.Owner.Active = true;
        BouncyArrow.AttachArrow(newAnimal.Owner, ArrowDirection.Down, 0.2f, 0f);
        animalsMoodGroup.Disabled = false;
        ZaziZazuForceUseToolAction.OnBorn();
    }

    private IEnumerator CreateCloud()
    {
        while (true)
        {
            var cloud = Instantiate(cloudPrefab, Owner);
            cloud.LocalPosition = new Vector3(0f, Rng.Range(-250, 250), -45f);
            yield return Wait.Seconds(Rng.Range(15, 60));
        }
    }

    private static IEnumerator PlayCoinSound()
    {
        yield return Wait.Seconds(0.5f);
        for (var i = 0; i < ShowerCoins; i++)
        {
            yield return Wait.Seconds(0.2f);
            PlaySound("jinbi");
        }
    }

    private static void RememberTime()
    {
        Prefs.SetString(LeftAt, Clock.UtcNow.ToString("u", CultureInfo.InvariantCulture));
        Prefs.Save();
    }
}
