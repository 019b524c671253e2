namespace Shopvane;

/// <summary>A small animal in its field, or an egg.</summary>
public sealed partial class ZaziZazuAnimals : Component
{
    private const float GrownUp = 1.2f, BubbleGap = 12f;

    public ZaziZazuAnimalObject zaziZazuAnimalObject = null!;
    public Sprite sprite;

    /// <summary>Scaled to the animal's size, which depends on its kind and age.</summary>
    public SceneObject AnimalGroup;

    /// <summary>Everything but the shadow: it leaves the ground while a finger holds the animal.</summary>
    public SceneObject BodyGroup;

    public SceneObject ShadowGroup;

    /// <summary>The nest under an egg.</summary>
    public SceneObject nest;

    /// <summary>The bubbles that say what the animal wants. With the last one it wants nothing, and only draws attention.</summary>
    public SceneObject hungerGroup, MoodGroup, HitGroup, randomGroup;

    public SceneObject zaziZazuProgressObj;

    private ZaziZazu parent = null!;
    private Vector3 shadowSize;
    private ZaziZazuProgress? progress;

    public ZaziZazuAnimalsState state { get; private set; }

    public ZaziZazuAnimalsCategory Kind => zaziZazuAnimalObject.category;

    /// <summary>Whether the animal is eating, being stroked or saying goodbye.</summary>
    public bool IsBusy => progress != null;

    /// <summary>The height of the bubbles, just above the animal's head.</summary>
    private float Top => sprite.Owner.LocalScale.Y * AnimalGroup.LocalScale.Y + BubbleGap;

    private ZaziZazuAnimalsState Contented => zaziZazuAnimalObject.isMoodFull() ? ZaziZazuAnimalsState.mood : ZaziZazuAnimalsState.idle;

    /// <summary>Also called for an animal that has become another kind.</summary>
    public void Setup(ZaziZazu parent, ZaziZazuAnimalObject zaziZazuAnimalObject)
    {
        (this.parent, this.zaziZazuAnimalObject) = (parent, zaziZazuAnimalObject);
        SwitchState(Kind.IsEgg ? ZaziZazuAnimalsState.hit
            : zaziZazuAnimalObject.Progress >= 1f ? ZaziZazuAnimalsState.hunger
            : Contented);
        nest.Active = Kind.IsEgg;
        Owner.GetOrAdd<ZaziZazuAnimalsBehaivor>().Setup(this);
        UpdateAnimalScale();
    }

    public override void Start() => StartRoutine(ShowBubbleNowAndThen());

    public override void Update()
    {
        // While an animal looks for a mate, it needs no meal. The young have to grow up first, and only grow by eating.
        var canGetHungry = state == ZaziZazuAnimalsState.idle || (state == ZaziZazuAnimalsState.mood && zaziZazuAnimalObject.isLittleAnimal);
        if (canGetHungry && parent._quest is null && zaziZazuAnimalObject.Progress >= 1f)
            SwitchState(ZaziZazuAnimalsState.hunger);
    }

    public void SwitchState(ZaziZazuAnimalsState state)
    {
        this.state = state;
        hungerGroup.Active = state == ZaziZazuAnimalsState.hunger;
        MoodGroup.Active = state == ZaziZazuAnimalsState.mood;
        HitGroup.Active = state == ZaziZazuAnimalsState.hit;
        randomGroup.Active = false;
    }

    /// <summary>Sizes the animal by its kind and age: the young are smaller.</summary>
    public void UpdateAnimalScale()
    {
        var size = Kind.scale * (zaziZazuAnimalObject.isLittleAnimal ? 1f : GrownUp);
        AnimalGroup.LocalScale = new Vector3(size, size, 1f);
        if (shadowSize == Vector3.Zero)
            shadowSize = ShadowGroup.LocalScale;
        ShadowGroup.LocalScale = shadowSize * (size * Kind.shadowScale);
        foreach (var bubble in (ReadOnlySpan<SceneObject>)[hungerGroup, MoodGroup, HitGroup, randomGroup])
            bubble.LocalPosition = new Vector3(0f, Top, -20f);
    }

    /// <summary>Counts a stroke.</summary>
    /// <returns>True when it has put the animal into the best of moods.</returns>
    public bool AddMoodNum()
    {
        if (zaziZazuAnimalObject.isMoodFull())
            return false;
        zaziZazuAnimalObject.moodNum++;
        return zaziZazuAnimalObject.isMoodFull();
    }

    /// <summary>Prepares the first two animals, which take part in the lessons.</summary>
    public void PrepareLesson(string lesson)
    {
        if (zaziZazuAnimalObject.id > 2)
            return;
        switch (lesson)
        {
            case "QST_FTUE_Rangeland_02":
                zaziZazuAnimalObject.level = 1;
                SwitchState(ZaziZazuAnimalsState.hunger);
                break;
            case ZaziZazuForceUseToolAction.Lesson:
                zaziZazuAnimalObject.moodNum = Kind.moodNeed;
                SwitchState(ZaziZazuAnimalsState.mood);
                break;
        }
    }

    private IEnumerator ShowBubbleNowAndThen()
    {
        while (true)
        {
            yield return Wait.Seconds(Rng.Range(30, 60));
            if (state == ZaziZazuAnimalsState.idle)
                randomGroup.Active = !randomGroup.Active;
        }
    }
}
