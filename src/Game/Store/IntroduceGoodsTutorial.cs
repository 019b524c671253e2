namespace Shopvane;

/// <summary>Lets the shopkeeper of the cash shop point at goods and speak of them: of several one after the other, or of one at each press.</summary>
public class IntroduceGoodsTutorial : Component
{
    /// <summary>Stands for the tabs with other ways to pay, in place of an item.</summary>
    public const int PaymentTabs = -100;

    private const float ArrowHeight = 100f, ScrollSeconds = 0.6f;

    private static readonly int[] allGoodsIntro = [0, 1, 2, 3, 4], allGoodsIntroItemid = [0, 3, 2, 6, 9];

    public SceneObject arrowTips;
    public ShopKeeper guide;

    private readonly List<(int Voice, int Item)> unspeakList = [];
    private IGuidedShop shop;
    private bool anotherClick = true;

    /// <summary>Whether the cards ignore taps, as the guide isn't done yet.</summary>
    public bool forceUnclickable { get; private set; }

    public void Init(IGuidedShop parent)
    {
        shop = parent;
        Refill();
    }

    public override void OnEnable() => arrowTips.Active = false;

    /// <summary>Makes sure that a shop that was closed in the middle can be used the next time.</summary>
    public override void OnDisable() => (forceUnclickable, anotherClick) = (false, true);

    /// <param name="voices">The numbers of the lines that he speaks, in order.</param>
    /// <param name="items">The item for each line, or <see cref="PaymentTabs"/>.</param>
    public void StartTutorial(int[] voices, int[] items) => StartRoutine(StartFirstTutorial(voices, items));

    /// <summary>Speaks of one of the goods that hasn't had its turn yet.</summary>
    [Callable]
    public void OnSpeakBtnClick()
    {
        if (!anotherClick)
        {
            arrowTips.Active = false;
            return;
        }
        // The last one in the list is only drawn when it is the only one left.
        var (voice, item) = unspeakList[Rng.Range(0, Math.Max(1, unspeakList.Count - 1))];
        anotherClick = false;
        StartRoutine(Introduce());

        IEnumerator Introduce()
        {
            if (shop.ShowCurrencies())
                yield return Wait.Seconds(0.2f);
            arrowTips.Active = false;
            var cell = shop.FindCell(item);
            yield return Wait.Seconds(cell != null && shop.ScrollTo(cell) ? 1f : ScrollSeconds);
            if (cell != null)
            {
                PointAt(cell, ArrowHeight);
                Speak(voice);
            }
            else
            {
                guide.Chat();
            }
            unspeakList.Remove((voice, item));
            if (unspeakList.Count == 0)
                Refill();
            anotherClick = true;
        }
    }

    private IEnumerator StartFirstTutorial(int[] voices, int[] items)
    {
        forceUnclickable = true;
        yield return Wait.Seconds(0.2f);
        for (var i = 0; i < voices.Length - 1; i++)
        {
            shop.ResetIdleTime();
            if (items[i] == PaymentTabs)
            {
                Speak(voices[i]);
                yield return Wait.Seconds(3f);
                PointAt(shop.PaymentTab, 0f);
                yield return Wait.Seconds(3f);
            }
            else if (shop.FindCell(items[i]) is { } cell)
            {
                if (shop.ScrollTo(cell))
                    yield return Wait.Seconds(ScrollSeconds);
                PointAt(cell, ArrowHeight);
                Speak(voices[i]);
                yield return Wait.Seconds(6f);
            }
            arrowTips.Active = false;
            yield return Wait.Seconds(0.4f);
        }
        Speak(voices[^1]);
        forceUnclickable = false;
    }

    private void PointAt(SceneObject? target, float height)
    {
        arrowTips.Show(target != null);
        if (target == null)
            return;
        arrowTips.Position = target.Position;
        arrowTips.LocalPosition = arrowTips.LocalPosition with { Y = arrowTips.LocalPosition.Y + height, Z = -100f };
    }

    private void Speak(int voice)
    {
        guide.Praise(voice);
        shop.ResetIdleTime();
    }

    private void Refill() => unspeakList.AddRange(allGoodsIntro.Zip(allGoodsIntroItemid));
}
