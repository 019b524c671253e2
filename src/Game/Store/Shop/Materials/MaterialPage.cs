namespace Shopvane;

/// <summary>The shop's page of seeds and tools: two rows of cards that change behind a falling awning.</summary>
public sealed class MaterialPage : Component
{
    private const float FallSeconds = 0.2f, Folded = 0.05f;
    private const int CardsInView = 8, CardsAStep = 4;

    public Grid cards, dots;
    public SceneObject before, after, awning;
    public Label timeLabel, swapsLabel;
    public SceneObject swapButton, noSwaps;
    public Label swapPrice;

    private StorePanel shop;
    private Vector3 place;
    private int step, lastSecond = -1;
    private bool isFalling;

    private int Steps => Math.Max(0, (cards.Owner.Children.Count - 1 - CardsInView + CardsAStep - 1) / CardsAStep);

    public override void Awake()
    {
        shop = GetInParents<StorePanel>()!;
        place = cards.Owner.LocalPosition;
        awning.Active = false;
    }

    public override void OnEnable()
    {
        MaterialShelf.RefillIfDue();
        step = 0;
        Show();
    }

    public override void Update()
    {
        if (isFalling || MaterialShelf.SecondsLeft is var seconds && seconds == lastSecond)
            return;
        if (MaterialShelf.RefillIfDue())
            Fall(() => step = 0);
        lastSecond = MaterialShelf.SecondsLeft;
        timeLabel.Text = WQTime.SecondsAsFormattedString(lastSecond);
    }

    [Callable]
    public void OnBefore() => Fall(() => step--);

    [Callable]
    public void OnAfter() => Fall(() => step++);

    [Callable]
    public void OnSwap()
    {
        // The player must not pay to replace goods that aren't visible yet.
        if (!isFalling)
            MaterialShelf.Swap(() => Fall(() => step = 0));
    }

    /// <summary>Shows on the card that it is sold, and thanks the player.</summary>
    public void Bought()
    {
        Show();
        shop.Thank();
    }

    private void Show()
    {
        cards.Fill<MaterialItemGrid, ShopMaterial>(MaterialShelf.Materials, (card, material) => card.SetGridData(this, material));
        step = Math.Clamp(step, 0, Steps);
        cards.Owner.LocalPosition = place with { X = place.X - step * (CardsAStep / cards.perLine) * cards.cell.X };
        before.Active = step > 0;
        after.Active = step < Steps;
        dots.Fill<Sprite, int>(Enumerable.Range(0, Steps > 0 ? Steps + 1 : 0), (dot, page) => dot.SpriteName = page == step ? "page-mark-on" : "page-mark");
        var swaps = MaterialShelf.SwapsLeft;
        swapsLabel.Text = VLoc.T2("Dialogs", "Shop_SwapsLeft", "count", swaps) ?? "";
        swapPrice.Text = LocaleFormatter.formatNumber(MaterialShelf.SwapPrice);
        swapButton.Active = swaps > 0;
        noSwaps.Active = swaps < 1;
    }

    /// <summary>Lets the awning fall, and changes the cards while it hides them.</summary>
    private void Fall(Action change)
    {
        if (isFalling)
            return;
        isFalling = awning.Active = true;
        WQEngineNotifications.RaiseSound("sndBookFx");
        var full = awning.LocalScale with { Y = 1f };
        awning.LocalScale = full with { Y = Folded };
        Tween.Scale(awning, full, FallSeconds).InRealTime().Then(() =>
        {
            change();
            Show();
            Tween.Scale(awning, full with { Y = Folded }, FallSeconds).InRealTime().Then(() => isFalling = awning.Active = false);
        });
    }
}
