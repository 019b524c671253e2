namespace Shopvane;

/// <summary>Where a merchant puts what he is handed: a truck, a deck, a table. Each of its pictures is a place, and goods fly there from their card.</summary>
public class HandedGoods : Component
{
    private const float FlightSeconds = 0.7f, NextSeconds = 0.15f, DipSeconds = 0.1f;

    /// <summary>The depth at which goods fly, in front of all cards.</summary>
    private const float FlyingDepth = -20f;

    /// <summary>How high goods rise on their way, and how far their carrier gives way under them.</summary>
    public float rise = 70f, dip = 4f;

    public SceneObject? carrier;

    /// <summary>The merchant whose goods lie here, for a place on the farm.</summary>
    public MerchantMangerComponent? merchant;

    private List<(Sprite Sprite, Vector3 Home, Vector3 Room)>? places;
    private int taken = -1;
    private float rest;

    /// <summary>The places, looked up when first needed: goods may be laid here while this is hidden.</summary>
    private List<(Sprite Sprite, Vector3 Home, Vector3 Room)> Places => places ??=
        [.. Owner.GetAllInChildren<Sprite>(includeInactive: true).Select(static place => (place, place.Owner.LocalPosition, place.Owner.LocalScale))];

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

    /// <summary>Shows goods at once, as if they had been lying here.</summary>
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

    /// <summary>Lets all goods of a card fly here, one after another. If there is no room, the earlier ones have been stowed away.</summary>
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
            var start = flying.LocalPosition with { Z = FlyingDepth };
            flying.LocalPosition = start;
            var top = Vector3.Lerp(start, place.Home, 0.5f) with { Y = MathF.Max(start.Y, place.Home.Y) + rise, Z = FlyingDepth };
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
