/*
 * Slides a panel with the kinds on sale in and out, measured from the resting place that Start
 * records; on a visit, or without an open farm, Start switches the panel off unfilled.
 */
namespace Shopvane;

/// <summary>Small animals to buy, in a panel that slides in from the side.</summary>
public sealed class ZaziZazuShop : Component
{
    private const float SlideSeconds = 0.25f;

    public Grid shopTable;
    public SceneObject closeObj;

    /// <summary>How far the panel slides.</summary>
    public float way = 260f;

    /// <summary>
    /// Both slides aim from this fixed X, so interrupted ones don't add up: resting at -400 with a
    /// way of 260, it opens at -140.
    /// </summary>
    private float hidden;

    public bool isOpen { get; private set; }

    public override void Start()
    {
        hidden = Owner.LocalPosition.X;
        closeObj.Active = false;
        if (ZaziZazu.Instance is not { isVisitMode: false })
        {
            Owner.Active = false;
            return;
        }
        UpdateContentItems();
    }

    public void UpdateContentItems() =>
        shopTable.Fill<ZaziZazuShopItem, ZaziZazuAnimalsCategory>(ZaziZazuManager.Instance!.GetBuyableAnimalsList(), static (item, kind) => item.Setup(kind));

    [Callable]
    public void OnOpenButtonClick() => Slide(!isOpen);

    [Callable]
    public void OnCloseButtonClick() => Slide(open: false);

    private void Slide(bool open)
    {
        // Set before the tween ends, so a click during the slide turns the panel round.
        closeObj.Active = isOpen = open;
        Tween.Position(Owner, Owner.LocalPosition with { X = open ? hidden + way : hidden }, SlideSeconds).With(open ? Ease.OutBack : Ease.InQuad);
    }
}
