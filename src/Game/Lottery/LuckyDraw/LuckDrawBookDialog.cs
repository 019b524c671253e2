namespace Shopvane;

/// <summary>What has fallen out of the lucky machine: capsules in the colours of their prizes. A tap opens them.</summary>
public class LuckDrawBookDialog : Component, IHardwareBackButtonHandler
{
    private const float LeapSeconds = 0.5f, RestSeconds = 1.5f, OpenSeconds = 0.35f, Radius = 300f, SizeOfOne = 280f;

    /// <summary>Asks for a tap.</summary>
    public SceneObject hint;

    /// <summary>The parent of the capsules. Its first child is their template.</summary>
    public SceneObject capsules;

    private List<LuckDrawCategoryConf> prizes = [];
    private Action oneMore = static () => { };
    private Func<(string Item, int Price)> price = static () => default;
    private bool canOpen;

    /// <param name="drawn">The prizes, in the order in which they were drawn.</param>
    /// <param name="again">Starts the same kind of draw once more.</param>
    /// <param name="cost">The price of another draw.</param>
    public void Show(List<LuckDrawCategoryConf> drawn, Action again, Func<(string, int)> cost)
    {
        (prizes, oneMore, price) = (drawn, again, cost);
        for (var i = 0; i < prizes.Count; i++)
            Throw(prizes[i], i);
        StartRoutine(Rest());
    }

    /// <summary>The back key doesn't close the window: the capsules wait for a tap, so that the player sees what was drawn.</summary>
    public void OnHardwareBackButtonPressed(ref BackButtonFlags flags) => flags.CloseDialogInEngine = false;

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
        if (!Lessons.IsOnRails())
            yield return Wait.Seconds(RestSeconds);
        hint.Active = canOpen = true;
    }

    private IEnumerator Open()
    {
        hint.Active = false;
        foreach (var capsule in capsules.GetAllInChildren<Sprite>())
        {
            Tween.Scale(capsule.Owner, capsule.Owner.LocalScale * 1.6f, OpenSeconds);
            Tween.Alpha(capsule, 0f, OpenSeconds);
        }
        yield return Wait.Seconds(OpenSeconds);
        WQUIManager.Instance?.OpenCustomDialog<LuckDrawResultDialog>()?.Show(prizes, oneMore, price);
        WQUIManager.CloseDialog(Owner, immediately: true);
    }

    /// <summary>Throws out a capsule. A single one grows in the middle, and several go to their places on an arc.</summary>
    private void Throw(LuckDrawCategoryConf prize, int index)
    {
        var capsule = Instantiate(capsules.Children[0], capsules);
        capsule.Active = true;
        capsule.Get<Sprite>()!.SpriteName = "capsule-" + LuckDrawRewardItem.NameOf(prize.classification);
        if (prizes.Count == 1)
        {
            Tween.Scale(capsule, new Vector3(SizeOfOne, SizeOfOne, 1f), LeapSeconds).With(Ease.OutBack);
            return;
        }
        var (y, x) = MathF.SinCos(MathF.PI * (0.96f - 0.92f * index / (prizes.Count - 1f)));
        Tween.Position(capsule, new Vector3(x * Radius, (y - 0.4f) * Radius, capsule.LocalPosition.Z), LeapSeconds).With(Ease.OutBack);
    }
}
