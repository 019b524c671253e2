namespace Shopvane;

/// <summary>The book that falls out of the machine. A tap opens it, and capsules in the colours of their prizes leap up.</summary>
public class LuckDrawBookDialog : Component, IHardwareBackButtonHandler
{
    private const float RestSeconds = 1.5f, OpenSeconds = 0.4f, LookSeconds = 1f, Radius = 300f;

    public SceneObject bookClose, bookOpen;
    public Sprite closedPicture, openPicture;

    /// <summary>The words that ask for a tap.</summary>
    public SceneObject hint;

    /// <summary>Its first child is the capsule that is copied.</summary>
    public SceneObject capsules;

    private List<LuckDrawCategoryConf> prizes = [];
    private Action oneMore = static () => { };
    private (string Item, int Price) price;
    private bool canOpen;

    /// <param name="drawn">In their order.</param>
    /// <param name="again">Starts the same kind of draw once more.</param>
    /// <param name="cost">Of that.</param>
    public void Show(List<LuckDrawCategoryConf> drawn, Action again, (string, int) cost)
    {
        (prizes, oneMore, price) = (drawn, again, cost);
        if (drawn.Count > 1)
            (closedPicture.SpriteName, openPicture.SpriteName) = ("prize-book-ten", "prize-book-ten-open");
        WQSoundManager.Instance?.PlaySoundEvent("sndBookFx");
        StartRoutine(Rest());
    }

    /// <summary>What was drawn wants to be seen: the key opens the book, as a tap does.</summary>
    public void OnHardwareBackButtonPressed(ref BackButtonFlags flags)
    {
        flags.CloseDialogInEngine = false;
        OnClick();
    }

    [Callable]
    public void OnClick()
    {
        if (!canOpen)
            return;
        canOpen = false;
        WQSoundManager.Instance?.PlaySoundEvent("sndLuckyBook");
        StartRoutine(Open());
    }

    private IEnumerator Rest()
    {
        hint.Active = bookOpen.Active = false;
        if (!Lessons.IsOnRails())
            yield return Wait.Seconds(RestSeconds);
        hint.Active = canOpen = true;
    }

    private IEnumerator Open()
    {
        hint.Active = bookClose.Active = false;
        bookOpen.Active = true;
        for (var i = 0; i < prizes.Count; i++)
            Throw(prizes[i], prizes.Count == 1 ? 0.5f : i / (prizes.Count - 1f));
        yield return Wait.Seconds(OpenSeconds + LookSeconds);
        WQUIManager.Instance?.OpenCustomDialog<LuckDrawResultDialog>()?.Show(prizes, oneMore, price);
        WQUIManager.CloseDialog(Owner, immediately: true);
    }

    /// <summary>Each to its place on a bow over the book.</summary>
    private void Throw(LuckDrawCategoryConf prize, float place)
    {
        var capsule = Instantiate(capsules.Children[0], capsules);
        capsule.Active = true;
        capsule.Get<Sprite>()!.SpriteName = "capsule-" + LuckDrawRewardItem.NameOf(prize.classification);
        var (y, x) = MathF.SinCos(MathF.PI * (0.96f - 0.92f * place));
        Tween.Position(capsule, new Vector3(x * Radius, y * Radius, capsule.LocalPosition.Z), OpenSeconds).With(Ease.OutBack);
    }
}
