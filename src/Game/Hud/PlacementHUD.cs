namespace Shopvane;

/// <summary>The buttons over a thing that the player moves: accept the new place, leave the thing where it was, or sell it.</summary>
[Order(1)]
public class PlacementHUD : Component
{
    public WQButtonCallDelegate ConfirmButton, CancelButton;

    public WQButtonCallDelegate? SellButton;

    /// <summary>The price of a new thing; hidden for one that is only moved.</summary>
    public SceneObject? Price;

    public Label? PriceLabel;
    public Sprite? PriceIcon;

    /// <summary>Stands in the confirm button's place while something is in the way.</summary>
    public SceneObject? CantConfirmButton;

    /// <summary>
    /// How far the buttons may be from the middle of the screen, in UI units. At the screen's edge they can then still be reached, and hide no hint.
    /// </summary>
    public Vector2 reach = new(90f, 215f);

    /// <summary>The highest position of the buttons, below the notices that come and go at the top.</summary>
    public float highest = 155f;

    /// <summary>How far below the foot of a thing that reaches higher the buttons lie, so that they don't cover it.</summary>
    public float before = 118f;

    private bool _canConfirm;

    [Runtime] public EntityPlacementController? Delegate { get; set; }

    public bool Sells => SellButton != null;

    public override void Awake()
    {
        ConfirmButton.OnActivateMethod = _ => Delegate.Alive()?.PlacementDone(confirm: true);
        CancelButton.OnActivateMethod = _ => Delegate.Alive()?.PlacementDone(confirm: false);
        if (SellButton != null)
            SellButton.OnActivateMethod = _ => Delegate.Alive()?.Sell();
    }

    public void ShowPrice(string item, int amount)
    {
        Price.Show(true);
        PriceTag.Show(PriceIcon, PriceLabel, item, amount);
    }

    /// <summary>Runs after the buttons were put over the thing, and keeps them within reach.</summary>
    public override void LateUpdate()
    {
        var side = Screen.Width / Screen.PixelsPerUnit / 2f - reach.X;
        var at = Owner.LocalPosition;
        if (at.Y > highest && Get<WQUIFollowTarget>() is { Target: { } thing })
            at.Y = Owner.Parent!.ToLocal(WQUIFollowTarget.WorldToUITransform(thing.Position)).Y - before;
        Owner.LocalPosition = at with { X = Maths.Clamp(at.X, -side, side), Y = Maths.Clamp(at.Y, -reach.Y, highest) };
    }

    /// <param name="canConfirm">Whether the place is free.</param>
    /// <param name="flag">Whether the button keeps asking for attention.</param>
    public void SetCanConfirm(bool canConfirm, bool flag)
    {
        CantConfirmButton.Show(!canConfirm);
        ConfirmButton.Owner.Active = canConfirm;
        if (ConfirmButton.Get<Animation>() is { clip: { } pulse } player && (flag || canConfirm && !_canConfirm))
        {
            player[pulse.Name]!.Wrap = flag ? ClipWrap.Loop : ClipWrap.Once;
            player.Play();
        }
        _canConfirm = canConfirm;
    }
}
