namespace Shopvane;

/// <summary>Where a merchant puts what he is handed: a truck, a deck, a table. Its pictures are the places, and goods fly there from their card.</summary>
public class HandedGoods : Component
{
    private const float FlightSeconds = 0.7f, NextSeconds = 0.15f, DipSeconds = 0.1f;

    /// <summary>Before all cards.</summary>
    private const float InFront = -20f;

    /// <summary>How high goods rise on their way, and how far their carrier gives way under them.</summary>
    public float rise = 70f, dip = 4f;

    public SceneObject? carrier;

    /// <summary>For a place on the farm: whose goods lie here.</summary>
    public MerchantMangerComponent? merchant;

    private List<(Sprite Sprite, Vector3 Home, Vector3 Room)>? places;
    private int taken = -1;
    private float rest;

    /// <summary>Goods may be laid here while it is hidden.</summary>
    private List<(Sprite Sprite, Vector3 Home, Vector3 Room)> Places => places ??=
        [.. Owner.GetAllInChildren<Sprite>(true).Select(static place => (place, place.Owner.LocalPosition, place.Owner.LocalScale))];

    public override void Awake()
    {
        if (taken < 0)
            Lay([]);
        rest = carrier == null ? 0f : carrier.LocalPosition.Y;
    }

    public override void Update()
    {
        if (merchant != null && merchant.Taken.Count != taken)
            Lay(merchant.Taken);
    }

    /// <summary>At once, as from before.</summary>
    public void Lay(IReadOnlyList<string> goods)
    {
        taken = goods.Count;
        foreach (var (i, place) in Places.Index())
        {
            place.Sprite.Owner.Active = i < taken;
            if (i < taken)
                Show(place, ItemManager.Instance?.GetItem(goods[i])?.icon);
        }
    }

    /// <summary>All goods of a card, one after another. When there is no room, what lies here was stowed away.</summary>
    public void Take(MerchantOfferCell card)
    {
        foreach (var (i, good) in card.Goods.Index())
        {
            if (taken >= Places.Count)
                Lay([]);
            var place = Places[taken++];
            var flying = place.Sprite.Owner;
            flying.Active = true;
            Show(place, good.SpriteName);
            var size = flying.LocalScale;
            flying.Position = good.Owner.Position;
            good.Owner.Active = false;
            flying.WorldScale = good.Owner.WorldScale;
            var start = flying.LocalPosition with { Z = InFront };
            flying.LocalPosition = start;
            var top = Vector3.Lerp(start, place.Home, 0.5f) with { Y = MathF.Max(start.Y, place.Home.Y) + rise, Z = InFront };
            Tween.Scale(flying, size, FlightSeconds).After(i * NextSeconds).Then(() => flying.LocalScale = size);
            Tween.Path(flying, [top, place.Home], FlightSeconds).With(Ease.InOutSine).After(i * NextSeconds).Then(Dip);
        }
    }

    private static void Show((Sprite Sprite, Vector3 Home, Vector3 Room) place, string? icon)
    {
        (place.Sprite.Owner.LocalPosition, place.Sprite.Owner.LocalScale) = (place.Home, place.Room);
        place.Sprite.SetSpriteToFit(icon);
    }

    private void Dip()
    {
        if (carrier == null)
            return;
        Tween.Y(carrier, rest - dip, DipSeconds).Then(() => Tween.Y(carrier, rest, DipSeconds));
    }
}
